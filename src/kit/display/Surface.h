#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Scope.h"
#include "kit/display/Geometry.h"

namespace kit {

// Pixels in the GPU's memory. They go there slice by slice, so that no frame waits for them, and come back after a lost
// context: by their own `restore` where one is set (a file that is read again), else from a copy kept in memory.
class Surface {
public:
    enum class Format : std::uint8_t { Colour, Etc2, Coverage };  // premultiplied RGBA; packed RGBA; one byte, as white
    using Restore = std::function<std::string()>;

    struct Size {
        int width, height;
        Format format = Format::Colour;

        std::size_t bytes() const;                                       // that the pixels take
        bool isOpaque(std::string_view pixels, const Rect& part) const;  // nothing shines through there
    };
    // What stands before the pixels of a texture that the art packer has written. None: it is another thing.
    static constexpr std::size_t HEADER = 12;
    static std::optional<Size> readSize(std::string_view header);

    Surface(const Size& size, std::string pixels, Restore restore = {});
    ~Surface();
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;

    int width() const { return size_.width; }
    int height() const { return size_.height; }

    // Other pixels of the same size and format. Every picture on this surface shows them from then on.
    void renew(std::string pixels, Restore restore = {});
    void write(int x, int y, int width, int height, const std::string& pixels);  // Coverage only

    // Sends a slice of what waits to the GPU, about a millisecond's work. True when nothing waits any more.
    static bool uploadNext();
    bool isLoaded() const { return id_ && rows_ == size_.height; }
    void whenLoaded(Life owner, std::function<void()> call);  // with the next frame, if it is already

    // The GPU's name for it. What has not been uploaded yet goes there at once, and may hold up the frame.
    unsigned id();

    static void contextLost();  // all come back when they are next drawn
    static int changes();       // grows whenever pixels reach the GPU

private:
    void create();
    void uploadSlice();
    void tellLoaded();

    struct Waiting {
        Life owner;
        std::function<void()> call;
    };

    Size size_;
    std::string pixels_;
    Restore restore_;
    std::vector<Waiting> waiting_;
    unsigned id_ = 0;
    int rows_ = 0;  // that have gone to the GPU
};

}  // namespace kit
