#pragma once

#include <functional>
#include <memory>
#include <string>

namespace kit {

// Pixels in the GPU's memory.
class Surface {
public:
    enum class Format : std::uint8_t { Colour, Etc2, Coverage };  // premultiplied RGBA; packed RGBA; one byte, as white

    Surface(int width, int height, Format format, std::string pixels, std::function<std::string()> restore = {});
    ~Surface();
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    bool isUploaded() const { return id_ && rows_ == height_; }

    // The GPU's name for it; uploads what has not been uploaded yet. Only while a window is open.
    unsigned id();
    void write(int x, int y, int width, int height, const std::string& pixels);  // Coverage only

    static bool uploadNext();   // one slice of what waits; true when nothing does
    static void contextLost();  // all come back when they are next drawn
    static std::size_t bytesHeld();

private:
    void create();
    void uploadSlice();

    int width_, height_;
    Format format_;
    std::string pixels_;
    std::function<std::string()> restore_;
    unsigned id_ = 0;
    int rows_ = 0;  // that have gone to the GPU
};

}  // namespace kit
