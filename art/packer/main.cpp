// packer ATLAS.ccax: packs pictures into one texture. Standard input lists them, a line each: name, tab, PNG file.
//
// The atlas is one zlib stream: the length of the texture, the texture, the length of the list, the list. Lengths and
// sizes have their highest byte first.
#include <zlib.h>

#include <algorithm>
#include <fstream>
#include <iostream>
#include <map>
#include <stdexcept>

#include "Picture.h"
#include "Skyline.h"

namespace packer {
namespace {

constexpr int USUAL_LIMIT = 2048, LIMIT = 4096, BORDER = 1;

struct Frame {
    std::string name;
    int fullWidth, fullHeight;
    Area seen;          // in the full picture
    std::size_t patch;  // frames that look alike share one
};

struct Patch {
    int width, height;  // with its border
    std::vector<Pixel> pixels;
    auto operator<=>(const Patch&) const = default;
};

Patch cut(const Picture& picture, const Area& seen) {
    Patch patch = {seen.width + 2 * BORDER, seen.height + 2 * BORDER, {}};
    patch.pixels.reserve(static_cast<std::size_t>(patch.width) * patch.height);
    for (int y = -BORDER; y < seen.height + BORDER; ++y)
        for (int x = -BORDER; x < seen.width + BORDER; ++x) patch.pixels.push_back(picture.at(seen.x + x, seen.y + y));
    return patch;
}

struct Contents {
    std::vector<Frame> frames;
    std::vector<Patch> patches;
};

Contents readPictures(std::istream& list) {
    Contents contents;
    std::map<Patch, std::size_t> known;
    std::string name, file;
    while (std::getline(list, name, '\t') && std::getline(list, file)) {
        const Picture picture = readPng(file);
        const Area seen = picture.seen();
        Patch patch = cut(picture, seen);
        const auto [same, isNew] = known.emplace(patch, contents.patches.size());
        if (isNew) contents.patches.push_back(std::move(patch));
        contents.frames.push_back({name, picture.width, picture.height, seen, same->second});
    }
    return contents;
}

Packing placesFor(const std::vector<Patch>& patches) {
    std::vector<Area> sizes;
    int longest = 0;
    for (const Patch& patch : patches) {
        sizes.push_back({0, 0, patch.width, patch.height});
        longest = std::max({longest, patch.width, patch.height});
    }
    const auto packing = packed(sizes, longest > USUAL_LIMIT ? LIMIT : USUAL_LIMIT);
    if (!packing) throw std::runtime_error("the pictures don't fit into one texture");
    return *packing;
}

void append(std::string& out, std::uint32_t number, int bytes) {
    while (bytes-- > 0) out += static_cast<char>(number >> (8 * bytes));
}

std::string texture(const std::vector<Patch>& patches, const Packing& packing) {
    std::vector<Pixel> pixels(static_cast<std::size_t>(packing.width) * packing.height);
    for (std::size_t i = 0; i < patches.size(); ++i) {
        const Area& place = packing.places[i];
        for (int y = 0; y < place.height; ++y)
            std::copy_n(patches[i].pixels.begin() + static_cast<std::ptrdiff_t>(y) * place.width, place.width,
                        pixels.begin() + static_cast<std::ptrdiff_t>(place.y + y) * packing.width + place.x);
    }
    std::string out = "CCTX";
    append(out, 0, 4);  // red, green, blue, alpha, a byte each
    append(out, static_cast<std::uint32_t>(packing.width), 2);
    append(out, static_cast<std::uint32_t>(packing.height), 2);
    out.append(reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(Pixel));
    return out;
}

std::string escaped(const std::string& text) {
    std::string out;
    for (const char letter : text) {
        if (letter == '&')
            out += "&amp;";
        else if (letter == '<')
            out += "&lt;";
        else if (letter == '"')
            out += "&quot;";
        else
            out += letter;
    }
    return out;
}

std::string description(const std::vector<Frame>& frames, const Packing& packing) {
    std::string out = "<atlas>\n";
    const auto attribute = [&out](const char* name, int value) {
        out += std::string(" ") + name + "=\"" + std::to_string(value) + "\"";
    };
    for (const Frame& frame : frames) {
        const Area& place = packing.places[frame.patch];
        out += "<frame name=\"" + escaped(frame.name) + "\"";
        attribute("x", place.x + BORDER), attribute("y", place.y + BORDER);
        attribute("w", frame.seen.width), attribute("h", frame.seen.height);
        attribute("left", frame.seen.x), attribute("top", frame.seen.y);
        attribute("fullW", frame.fullWidth), attribute("fullH", frame.fullHeight);
        out += "/>\n";
    }
    return out + "</atlas>\n";
}

void write(const std::string& file, const std::string& picture, const std::string& list) {
    std::string plain;
    append(plain, static_cast<std::uint32_t>(picture.size()), 4);
    plain += picture;
    append(plain, static_cast<std::uint32_t>(list.size()), 4);
    plain += list;

    uLongf size = compressBound(plain.size());
    std::string packed(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(plain.data()),
              plain.size(), Z_DEFAULT_COMPRESSION);
    std::ofstream out(file, std::ios::binary);
    if (!out.write(packed.data(), static_cast<std::streamsize>(size)).flush())
        throw std::runtime_error("it can't be written");
}

}  // namespace
}  // namespace packer

int main(int count, char** arguments) {
    if (count != 2) {
        std::cerr << "packer ATLAS.ccax < LIST\n";
        return 2;
    }
    try {
        const packer::Contents contents = packer::readPictures(std::cin);
        if (contents.frames.empty()) throw std::runtime_error("no picture is listed");
        const packer::Packing packing = packer::placesFor(contents.patches);
        packer::write(arguments[1], packer::texture(contents.patches, packing),
                      packer::description(contents.frames, packing));
    } catch (const std::exception& fault) {
        std::cerr << arguments[1] << ": " << fault.what() << '\n';
        return 1;
    }
}
