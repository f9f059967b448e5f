#include "Player.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "game/assets/CCloader.h"
#include "game/core/Global.h"
#include "game/net/HttpRequstPool.h"
#include "game/rules/MathUtils.h"
#include "game/view/MessageLayer.h"
#include "kit/controls/TextInput.h"
#include "kit/display/TextField.h"
#include "shell/LogLine.h"
#include "shell/ShellConfig.h"

namespace {

std::atomic<bool> hasSpoken = false;  // the game, to its server

// As after an update that has brought every file: all lie in the player's folder, and none in the package.
std::shared_ptr<void> playUpdated(kit::Display& display) {
    const std::filesystem::path folder = shell::gameFolder();
    shell::ShellCacheObject launcher{.appUniqueId = game::MathUtils::generateCode(32)};
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder / "assets/"))
        launcher.loadedAssets["/" + file.path().lexically_relative(folder).string()] = file.is_regular_file();
    game::CCloader::packageFolder = folder / "package";
    return std::make_shared<game::qarn>(display, &launcher);
}

}  // namespace

// In place of the system's, for the whole program: over each of its lines the game speaks by this.
extern "C" ssize_t send(int line, const void* bytes, std::size_t length, int flags) {
    hasSpoken = true;
    return sendto(line, bytes, length, flags, nullptr, 0);
}

Player::Player(std::string pictures, const Options& options)
    : display_({.title = "雁岭星戈", .width = options.width, .height = options.height}, scheduler_),
      folder_(std::move(pictures)) {
    std::filesystem::create_directories(folder_);
    display_.isWatched = false;
    game::CCloader::isAwaited = true;
    const std::string test = std::filesystem::path(folder_).filename();
    game::MathUtils::dice().seed(static_cast<unsigned>(std::hash<std::string>{}(test)));  // each time the same luck
    order((options.hasLessons ? "lessons=" : "lessons=done") + (options.order.empty() ? "" : "&" + options.order));
    entry_ = std::getenv("UPDATED") ? playUpdated(display_) : options.enter(display_);
}

void Player::waitFor(const std::string& what, const std::function<bool()>& isThere, double seconds) {
    using Day = std::chrono::steady_clock;
    const auto end = Day::now() + std::chrono::duration<double>(seconds);
    const std::int64_t last = clock_.ticks() + static_cast<std::int64_t>(seconds * 1000);
    while (!isThere()) {
        if (Day::now() > end && clock_.ticks() > last) {  // a slow machine and a quick game both get their time
            picture("missing");
            throw std::runtime_error("it never came: " + what);
        }
        frame();
    }
}

namespace {

std::string asTest(const std::string& page) {
    const char* word = std::getenv("GAME_TESTS");  // the server obeys whoever knows it
    return page + "&word=" + (word ? word : "");
}

}  // namespace

// The game hurries, its server can't. So with each second that passes here, one passes there, and whenever something
// was asked, this one goes on when the server has answered it, however busy the machine is.
void Player::keepPace() {
    const std::string port = std::to_string(shell::ShellConfig::instance().httpPort),
                      told = "player=" + std::to_string(getpid()) + "&seconds=" + std::to_string(clock_.passed / 1000),
                      request =
                          "GET " + asTest("/test/pass?" + told) + " HTTP/1.1\r\nHost: 127.0.0.1:" + port + "\r\n\r\n";
    sockaddr_in server{};
    server.sin_family = AF_INET;
    server.sin_port = htons(static_cast<std::uint16_t>(shell::ShellConfig::instance().httpPort));
    server.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    const int line = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    char answer[256];
    if (connect(line, reinterpret_cast<const sockaddr*>(&server), sizeof server) == 0 &&
        sendto(line, request.data(), request.size(), MSG_NOSIGNAL, nullptr, 0) > 0)
        while (recv(line, answer, sizeof answer, 0) > 0) {
        }
    close(line);
    hasSpoken = false;
}

void Player::frame() {
    const auto next = std::chrono::steady_clock::now() + std::chrono::milliseconds(Clock::FRAME);
    display_.frame();
    if (hurries)
        std::this_thread::sleep_for(std::chrono::microseconds(100));  // what reads files needs a moment, too
    else
        std::this_thread::sleep_until(next);
    const std::int64_t second = clock_.passed / 1000;
    clock_.passed += Clock::FRAME;
    if (hasSpoken || clock_.passed / 1000 != second) keepPace();
}

void Player::wait(double seconds) {
    const std::int64_t end = clock_.ticks() + static_cast<std::int64_t>(seconds * 1000);
    while (clock_.ticks() < end) frame();
}

namespace {

kit::DisplayObject* search(kit::DisplayObject& object, const Player::Test& isIt) {
    if (!object.visible) return nullptr;
    if (isIt(object)) return &object;
    if (const auto* sprite = dynamic_cast<const kit::Sprite*>(&object))
        for (auto child = sprite->children().rbegin(); child != sprite->children().rend(); ++child)
            if (kit::DisplayObject* found = search(**child, isIt)) return found;
    return nullptr;
}

}  // namespace

kit::DisplayObject* Player::find(const Test& isIt) const {
    return search(const_cast<kit::Display&>(display_).stage(), isIt);
}

void Player::enterPalace() {
    constexpr const char* MAKE_ROLE = "创建角色";
    const auto isIn = [] { return game::Global::GAME_STATUS == game::GameStatus::GAME; };
    tap("loginBtn");
    waitFor("the way into the game", [&] { return isIn() || see(MAKE_ROLE); });
    if (!isIn()) tap(MAKE_ROLE);
    waitForPalace();
}

void Player::waitForPalace() {
    const auto loads = [](const kit::DisplayObject& object) {
        const auto* view = dynamic_cast<const game::BaseUI*>(&object);
        const bool isBusy = dynamic_cast<const game::MessageLayer*>(view) && view->touchable;
        return isBusy || (view && !view->constructed());
    };
    waitFor("the palace", [&] { return game::Global::GAME_STATUS == game::GameStatus::GAME && !find(loads); });
    wait(1);
}

kit::DisplayObject* Player::see(std::string_view name) const {
    return find([name](const kit::DisplayObject& object) {
        const auto* button = dynamic_cast<const kit::Button*>(&object);
        return object.name == name || (button && button->label() == name);
    });
}

void Player::lookFor(std::string_view name, double seconds) {
    waitFor(
        std::string(name), [&] { return see(name) != nullptr; }, seconds);
}

kit::DisplayObject* Player::says(std::string_view text) const {
    return find([text](const kit::DisplayObject& object) {
        const auto* field = dynamic_cast<const kit::TextField*>(&object);
        return field && field->text() == text;
    });
}

kit::Point Player::read(std::string_view text, double seconds) {
    waitFor(
        std::string(text), [&] { return says(text) != nullptr; }, seconds);
    return middleOf(*says(text));
}

kit::Point Player::middleOf(const kit::DisplayObject& object) {
    const kit::Rect place = object.boundsIn(stage());
    return {place.x + place.width / 2, place.y + place.height / 2};
}

void Player::tap(std::string_view name) {
    lookFor(name);
    waitFor("the picture that shows it", [this] { return !stage().keepsPicture; });
    wait(0.5);  // it may still be moving, and the stage ignores who taps before he can have seen it
    std::optional<kit::Point> finger;
    const auto isInReach = [&] { return (finger = reach(name)).has_value(); };
    waitFor("a finger's way to " + std::string(name), isInReach, 2);  // a panel may be deaf while it opens
    tapAt(*finger);
}

std::optional<kit::Point> Player::reach(std::string_view name) {
    const kit::DisplayObject* object = see(name);
    return object ? reach(*object) : std::nullopt;
}

std::optional<kit::Point> Player::reach(const kit::DisplayObject& object) {
    const kit::Point middle = middleOf(object);
    const kit::DisplayObject* hit = stage().hit(middle);
    const auto* holder = dynamic_cast<const kit::Sprite*>(&object);
    const bool isTouched = hit == &object || (holder && hit && holder->contains(*hit));
    return isTouched ? std::optional(middle) : std::nullopt;
}

void Player::tapAt(kit::Point onStage) {
    stage().touch(0, kit::TouchPhase::Began, onStage);
    frame();
    stage().touch(0, kit::TouchPhase::Ended, onStage);
    frame();
}

void Player::drag(kit::Point from, kit::Point to) {
    stage().touch(0, kit::TouchPhase::Began, from);
    frame();
    for (const kit::Point at : {kit::Point{(from.x + to.x) / 2, (from.y + to.y) / 2}, to}) {
        stage().touch(0, kit::TouchPhase::Moved, at);
        frame();
    }
    stage().touch(0, kit::TouchPhase::Ended, to);
    frame();
}

void Player::drag(std::string_view name, std::string_view to) {
    lookFor(name), lookFor(to);
    drag(middleOf(*see(name)), middleOf(*see(to)));
}

void Player::type(const std::string& text) {
    const auto input = std::dynamic_pointer_cast<kit::TextInput>(stage().focused());
    if (!input) throw std::runtime_error("no text input has the focus");
    input->take({.kind = kit::WindowEvent::Kind::Key, .key = kit::WindowEvent::Key::SelectAll});
    input->take({.kind = kit::WindowEvent::Kind::Text, .text = text});
    frame();
}

void Player::order(const std::string& query) {
    ask("/test/order?" + query);
}

void Player::give(const std::string& things) {
    ask("/test/give?" + things);
}

void Player::push(int message, const std::string& reply) {
    ask("/test/push?number=" + std::to_string(message) + "&reply=" + shell::UrlEncode(reply));
}

void Player::ask(const std::string& page) {
    bool isDone = false;
    game::HttpRequstPool::request(shell::ShellConfig::instance().accountService + asTest(page),
                                  [&](const std::string&) { isDone = true; });
    waitFor("the server's answer", [&] { return isDone; });
    std::this_thread::sleep_for(std::chrono::milliseconds(20));  // what else it does comes over another line
}

void Player::picture(const std::string& name) {
    ++number_;
    const std::string number = (number_ < 10 ? "0" : "") + std::to_string(number_) + "-";
    if (!display_.savePicture(folder_ + "/" + number + name + ".png"))
        throw std::runtime_error("the picture could not be saved: " + name);
    std::printf("%s%s\n", number.c_str(), name.c_str());
    std::fflush(stdout);
}
