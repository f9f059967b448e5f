/*
 * Builds a throwaway game package on disk for tests. An atlas is put together in memory as a
 * texture block and an XML list of frames, packed, and written below a fresh temporary folder. The
 * constructor points the shared CCloader::packageFolder there, so a Package has to exist before
 * anything is loaded, and a second one would redirect the loader.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "game/assets/CCloader.h"
#include "kit/base/Bytes.h"
#include "kit/base/Zlib.h"

// A packaged game of a few small atlases, in a folder that ends with the test.
class Package {
public:
    Package() {
        // mkdtemp writes the folder's real name over the X's, so this must be a writable array.
        char folder[] = "/tmp/packageXXXXXX";
        folder_ = mkdtemp(folder);
        game::CCloader::packageFolder = folder_;
    }
    ~Package() { std::filesystem::remove_all(folder_); }

    const std::string& folder() const { return folder_; }

    void write(const std::string& path, std::string_view bytes) const {
        const std::filesystem::path file = folder_ + path;
        // The stream makes no folders itself, so the parents come first.
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << bytes;
    }
    void remove(const std::string& path) const { std::filesystem::remove(folder_ + path); }

    // The same small white picture under each name.
    void writeAtlas(const std::string& path, const std::vector<std::string>& names = {"a"}) const {
        std::string list = "<atlas>";
        for (const std::string& name : names)
            list += "<frame name=\"" + name +
                    "\" x=\"0\" y=\"0\" w=\"40\" h=\"40\" left=\"2\" top=\"4\" fullW=\"64\" fullH=\"48\"/>";
        write(path, packed(texture(64, 64), list + "</atlas>"));
    }

    static std::string texture(std::uint16_t width, std::uint16_t height) {
        kit::ByteWriter writer;
        writer.append("CCTX");
        writer.write<std::uint32_t>(0);
        writer.write<std::uint16_t>(width);
        writer.write<std::uint16_t>(height);
        // Four bytes a pixel: 64 × 64 gives 16384. Starting from size_t keeps large sizes from
        // overflowing int.
        writer.append(std::string(std::size_t{4} * width * height, '\xFF'));
        return std::move(writer).bytes();
    }
    static std::string packed(std::string_view texture, std::string_view list) {
        kit::ByteWriter writer;
        writer.write<std::int32_t>(static_cast<std::int32_t>(texture.size()));
        writer.append(texture);
        writer.write<std::int32_t>(static_cast<std::int32_t>(list.size()));
        writer.append(list);
        return kit::packed(writer.bytes());
    }

private:
    std::string folder_;
};
