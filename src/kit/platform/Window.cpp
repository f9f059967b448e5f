#include "kit/platform/Window.h"

#include <SDL.h>
#include <malloc.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <string_view>

#include "kit/platform/EventReader.h"

// After all others: it calls many things by plain words.
#include <SDL_syswm.h>
#include <X11/Xutil.h>

namespace kit {
namespace {

// Before the first thread starts. What reading pictures takes is kept for the next ones, some 30 MB: new memory costs
// half of a battle's start.
[[maybe_unused]] const bool isKept =
    mallopt(M_MMAP_THRESHOLD, 32 << 20) && mallopt(M_TRIM_THRESHOLD, 128 << 20) && mallopt(M_ARENA_MAX, 2);

[[noreturn]] void refuse(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

void openScreen(const Window::Options& options) {
    SDL_SetHint(SDL_HINT_APP_NAME, options.title.c_str());
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    if (options.width > options.height) SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    for (const char* desktop : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"})
        if (!options.name.empty()) setenv(desktop, options.name.c_str(), false);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        SDL_SetHint(SDL_HINT_VIDEO_X11_XRANDR, "0");  // no monitor is connected: the player may look on from afar
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) refuse("没有可用的屏幕");
    }

    // Where SDL finds no screen, it draws for nobody.
    const bool isUnseen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    if (isUnseen && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("没有可用的屏幕");
    }
}

// Of the picture: it has the shape of the screen, within its limits.
int widthLikeScreen(const Window::Options& options) {
    SDL_Rect screen{0, 0, 1, 1};
    SDL_GetDisplayBounds(0, &screen);
    const long width = std::lround(options.height * static_cast<double>(screen.w) / screen.h);
    return std::max(options.width, static_cast<int>(std::min<long>(width, options.widest)));
}

// As large as there is room for, below a title.
SDL_Rect largest(int width, int height, const SDL_Rect& room) {
    constexpr int TITLE = 40;
    const double scale = std::min(room.w / static_cast<double>(width), (room.h - TITLE) / static_cast<double>(height));
    width = static_cast<int>(width * scale), height = static_cast<int>(height * scale);
    return {room.x + (room.w - width) / 2, room.y + (room.h - TITLE - height) / 2, width, height};
}

// Some remote desktops lack GLX, so EGL serves; where the graphics card is too old, the processor draws.
constexpr const char* DETOURS[] = {"SDL_VIDEO_X11_FORCE_EGL", "LIBGL_ALWAYS_SOFTWARE"};

SDL_Window* openWindow(const Window::Options& options) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr unused : {SDL_GL_DEPTH_SIZE, SDL_GL_STENCIL_SIZE}) SDL_GL_SetAttribute(unused, 0);
    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height};
    SDL_Rect room{};
    if (options.isLarge && SDL_GetDisplayUsableBounds(0, &room) == 0)
        place = largest(options.width, options.height, room);
    const Uint32 size = options.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0;
    return SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE | size);
}

// Percent that one side may be stretched, as a small screen needs it when a panel and a title take their part.
constexpr int UNSEEN = 113;

// SDL has no words for what follows. Other desktops than X11 do without.
SDL_SysWMinfo desktopOf(SDL_Window* window) {
    SDL_SysWMinfo desktop{};
    SDL_VERSION(&desktop.version);
    SDL_GetWindowWMInfo(window, &desktop);
    return desktop;
}

// The desktop lets the player drag no corner to where bars would stand. It is not asked for another size afterwards:
// where it refuses, as for half a screen, SDL believes that it has agreed.
void keepShape(SDL_Window* window, int width, int height) {
    const SDL_SysWMinfo desktop = desktopOf(window);
    if (desktop.subsystem != SDL_SYSWM_X11) return;
    const auto& [display, place] = desktop.info.x11;
    XSizeHints wishes{};
    long known = 0;
    XGetWMNormalHints(display, place, &wishes, &known);
    constexpr int most = UNSEEN - 1;  // sizes are rounded
    wishes.flags |= PAspect;
    wishes.min_aspect = {width * 100, height * most};
    wishes.max_aspect = {width * most, height * 100};
    XSetWMNormalHints(display, place, &wishes);
}

// Of all screens together. SDL doesn't tell when one of them changes its size.
SDL_Rect wholeDesktop(SDL_Window* window) {
    const SDL_SysWMinfo desktop = desktopOf(window);
    if (desktop.subsystem != SDL_SYSWM_X11) return {};
    const auto& [display, place] = desktop.info.x11;
    XID root = 0;
    int x = 0, y = 0;
    unsigned width = 0, height = 0, border = 0, depth = 0;
    XGetGeometry(display, DefaultRootWindow(display), &root, &x, &y, &width, &height, &border, &depth);
    return {0, 0, static_cast<int>(width), static_cast<int>(height)};
}

// When a screen is taken away, or a remote desktop becomes smaller, some desktops leave the window outside.
void bringBack(SDL_Window* window, int width, int height) {
    SDL_Rect room{}, place{}, seen{};
    SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room);
    const SDL_Rect all = wholeDesktop(window);
    SDL_IntersectRect(&all, &room, &room);
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetWindowSize(window, &place.w, &place.h);
    SDL_IntersectRect(&place, &room, &seen);
    if (SDL_RectEquals(&place, &seen) || SDL_RectEmpty(&room)) return;
    SDL_RestoreWindow(window);  // else it can't be moved
    place = largest(width, height, room);
    const SDL_SysWMinfo desktop = desktopOf(window);
    XMoveResizeWindow(desktop.info.x11.display, desktop.info.x11.window, place.x, place.y, place.w, place.h);
}

// When the player has gone to another window and lets the mouse's button go there, SDL hears nothing of it, and would
// take his next click for the same one.
void letGo(SDL_Window* window) {
    const SDL_SysWMinfo desktop = desktopOf(window);
    if (desktop.subsystem != SDL_SYSWM_X11) return;
    const auto& [display, place] = desktop.info.x11;
    XEvent release{.xbutton = {.type = ButtonRelease, .window = place, .button = Button1}};
    XSendEvent(display, place, false, NoEventMask, &release);
}

// In the desktop's own letters; false where it has no such program.
bool showByDesktop(const std::string& title, const std::string& fault) {
    std::string command[] = {"zenity", "--error", "--no-markup", "--title=" + title, "--text=" + fault};
    std::vector<char*> words;
    for (std::string& word : command) words.push_back(word.data());
    words.push_back(nullptr);
    pid_t box = 0;
    constexpr int CLOSED = 1;  // and 0 for the button
    int end = 0;
    return posix_spawnp(&box, words[0], nullptr, nullptr, words.data(), environ) == 0 && waitpid(box, &end, 0) == box &&
           WIFEXITED(end) && WEXITSTATUS(end) <= CLOSED;
}

}  // namespace

struct Window::Impl {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    int width = 0, height = 0;  // of the picture
    bool awake = false;
    SDL_Rect desktop{};          // as it was when the window had its place
    Uint64 looksAgain = 0;       // ticks
    bool hasNewDesktop = false;  // that may still move the window itself

    ~Impl() { close(); }

    bool open(const Options& options) {
        window = openWindow(options);
        if (window) context = SDL_GL_CreateContext(window);
        return context;
    }

    void close() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        context = nullptr, window = nullptr;
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    void changeFullScreen() {
        const bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
        SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    }

    void keepOnScreen() {
        constexpr int EVERY = 500;
        const bool hasNoPlace = SDL_GetWindowFlags(window) & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MINIMIZED);
        if (hasNoPlace || SDL_GetTicks64() < looksAgain) return;
        looksAgain = SDL_GetTicks64() + EVERY;
        const SDL_Rect now = wholeDesktop(window);
        const bool isAsBefore = SDL_RectEquals(&now, &desktop);
        if (isAsBefore && hasNewDesktop) bringBack(window, width, height);
        hasNewDesktop = !isAsBefore;
        desktop = now;
    }
};

Window::Window(Options options) {
    openScreen(options);
    options.width = widthLikeScreen(options);
    impl_ = std::make_unique<Impl>();
    for (const char* detour : DETOURS) {
        if (impl_->open(options)) break;
        impl_->close();
        setenv(detour, "1", true);
        openScreen(options);
    }
    if (!impl_->context && !impl_->open(options))
        refuse(impl_->window ? "需要支持 OpenGL ES 3 的显卡" : "无法打开窗口");
    impl_->width = options.width, impl_->height = options.height;
    impl_->desktop = wholeDesktop(impl_->window);
    keepShape(impl_->window, options.width, options.height);
    SDL_GL_SetSwapInterval(0);  // the game keeps its own 30 frames a second
    SDL_StopTextInput();
}

Window::~Window() = default;

int Window::width() const {
    return impl_->width;
}

int Window::height() const {
    return impl_->height;
}

Window::View Window::view() const {
    int width = 0, height = 0, points = 0;
    SDL_GL_GetDrawableSize(impl_->window, &width, &height);
    SDL_GetWindowSize(impl_->window, &points, nullptr);
    View view = fitted(width, height, impl_->width, impl_->height);
    view.density = static_cast<float>(width) / static_cast<float>(points);
    return view;
}

Window::View Window::fitted(int width, int height, int pictureWidth, int pictureHeight) {
    const auto wide = static_cast<float>(width), high = static_cast<float>(height);
    const float across = wide / static_cast<float>(pictureWidth), down = high / static_cast<float>(pictureHeight);
    const float scale = std::min(across, down);
    View view{.width = width, .height = height, .scaleX = scale, .scaleY = scale, .density = 1};
    if (std::max(across, down) * 100 <= scale * UNSEEN) view.scaleX = across, view.scaleY = down;
    view.left = std::round((wide - static_cast<float>(pictureWidth) * view.scaleX) / 2);
    view.top = std::round((high - static_cast<float>(pictureHeight) * view.scaleY) / 2);
    return view;
}

std::vector<WindowEvent> Window::events() {
    std::vector<WindowEvent> events;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        const bool isPressed = event.type == SDL_KEYDOWN && !event.key.repeat;
        if (isPressed && event.key.keysym.sym == SDLK_F11) impl_->changeFullScreen();
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) letGo(impl_->window);
        std::optional<WindowEvent> told = readEvent(event);
        if (!told) continue;
        const View view = this->view();
        told->x = (told->x * view.density - view.left) / view.scaleX;
        told->y = (told->y * view.density - view.top) / view.scaleY;
        events.push_back(std::move(*told));
    }
    impl_->keepOnScreen();
    const bool mayRest = !impl_->awake || isHidden();
    if (mayRest != SDL_IsScreenSaverEnabled()) mayRest ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
    return events;
}

void Window::swap() {
    SDL_GL_SwapWindow(impl_->window);
}

bool Window::isHidden() const {
    return SDL_GetWindowFlags(impl_->window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

void Window::setIcon(int width, int height, std::string rgba) {
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(impl_->window, icon);
    SDL_FreeSurface(icon);
}

void Window::keepAwake(bool awake) {
    impl_->awake = awake;
}

void Window::startTextInput() {
    SDL_StartTextInput();
}

void Window::placeTextInput(float x, float y, float width, float height) {
    const View view = this->view();
    const auto points = [&](float length, float from = 0) {
        return static_cast<int>((from + length * view.scaleY) / view.density);
    };
    const SDL_Rect place{points(x, view.left), points(y, view.top), points(width), points(height)};
    SDL_SetTextInputRect(&place);
}

void Window::stopTextInput() {
    SDL_StopTextInput();
}

std::string clipboard() {
    char* text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void setClipboard(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}

void showFault(const std::string& title, const std::string& fault) {
    std::fprintf(stderr, "%s\n", fault.c_str());
    const bool hasDesktop = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    if (!hasDesktop || showByDesktop(title, fault)) return;
    // Its letters are those of the X server, which may know no Chinese.
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), fault.c_str(), nullptr);
}

}  // namespace kit
