#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Scope.h"

namespace kit {

// Pixels in the GPU's memory. They go there slice by slice, so that no frame waits for them, and come back after a lost
// context: by their own `restore` where one is set (a file that is read again), else from a copy kept in memory.
class Surface {
public:
    enum class Format : std::uint8_t { Colour, Etc2, Coverage };  // premultiplied RGBA; packed RGBA; one byte, as white
    using Restore = std::function<std::string()>;

    Surface(int width, int height, Format format, std::string pixels, Restore restore = {});
    Surface(int width, int height);  // to be drawn into; empty again after a lost context
    ~Surface();
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;

    // A texture as the art packer writes it: "CCTX", format, size, pixels. Null when the bytes are none or are cut
    // short. `restore` gives such bytes again.
    static std::shared_ptr<Surface> read(std::string_view bytes, Restore restore = {});

    int width() const { return width_; }
    int height() const { return height_; }

    // Other pixels of the same size and format. Every picture on this surface shows them from then on.
    void renew(std::string pixels, Restore restore = {});
    void write(int x, int y, int width, int height, const std::string& pixels);  // Coverage only

    // Sends a slice of what waits to the GPU, about a millisecond's work. True when nothing waits any more.
    static bool uploadNext();
    bool isLoaded() const { return id_ && rows_ == height_; }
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

    int width_, height_;
    Format format_;
    bool isCanvas_ = false;
    std::string pixels_;
    Restore restore_;
    std::vector<Waiting> waiting_;
    unsigned id_ = 0;
    int rows_ = 0;  // that have gone to the GPU
};

}  // namespace kit
