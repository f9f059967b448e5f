#include "game/widgets/FaceText.h"

#include <cstdlib>
#include <optional>

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCAssets.h"
#include "game/core/Global.h"
#include "game/rules/LangChat.h"
#include "kit/base/Pattern.h"
#include "kit/base/Utf8.h"
#include "kit/display/Image.h"

namespace game {
namespace {

constexpr std::size_t CODE = 5, MOST = 5;
constexpr int FACES = IconProvider::FACES, KNOWN = 42;  // the last two have no picture
constexpr std::u16string_view ROOM = u"\u3000\u2002";   // as wide as a face

// The names are numbered in another order than the faces.
constexpr const char* NAMES[IconProvider::FACES] = {
    "_24", "_25", "_26", "_27", "_28", "_29", "",    "_1",  "_2",  "_3",  "_3_1", "_30", "_4",  "_5",
    "_6",  "_7",  "_8",  "_31", "_9",  "_10", "_11", "_12", "_13", "_32", "_14",  "_15", "_16", "_17",
    "_18", "_33", "_19", "_20", "_21", "_22", "_23", "_34", "_35", "_36", "_37",  "_40"};

struct Face {
    std::size_t at;
    int number;
};

std::optional<int> faceAt(std::u16string_view text) {
    const auto isDigit = [](char16_t letter) { return letter >= u'0' && letter <= u'9'; };
    if (text.size() < CODE || text[0] != u'\\' || text[1] != u'\\' || text[4] != u'\\') return std::nullopt;
    if (!isDigit(text[2]) || !isDigit(text[3])) return std::nullopt;
    const int number = (text[2] - u'0') * 10 + (text[3] - u'0');
    return number < KNOWN ? std::optional(number) : std::nullopt;
}

// Takes the codes out and leaves room for their faces.
std::vector<Face> takeFaces(std::u16string& text) {
    std::vector<Face> faces;
    for (std::size_t at = 0; at < text.size() && faces.size() < MOST; ++at)
        if (const auto number = faceAt(std::u16string_view(text).substr(at))) {
            text.replace(at, CODE, ROOM);
            faces.push_back({at, *number});
        }
    return faces;
}

}  // namespace

XQtextField::XQtextField(Options options)
    : TextField(std::move(options.text), {.font = std::string(Global::FONT_NAME),
                                          .size = Global::FONT_SIZE_SMALL,
                                          .colour = options.colour,
                                          .bold = options.bold,
                                          .align = options.align,
                                          .leading = 10,
                                          .letterSpacing = 2}) {
    setWrap(options.width);
}

FaceText::FaceText(XQtextField::Options options) {
    constexpr float ACROSS = 40;
    std::u16string text = kit::toUtf16(asWritten(options.text));
    const std::vector<Face> faces = takeFaces(text);
    options.text = kit::toUtf8(text);
    words_ = add<XQtextField>(std::move(options));
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::CHAT));
    for (const auto& [at, number] : faces) {
        const kit::TexturePtr picture = atlas && number < FACES ? atlas->texture(frame(number)) : nullptr;
        if (!picture) continue;
        const auto face = kit::centred(add<kit::Image>(picture));
        const kit::Rect room = words_->characterBounds(at);
        face->x = room.x + ACROSS / 2, face->y = room.y + room.height / 2;
        face->scaleX = face->scaleY = ACROSS / face->width();
    }
}

std::string FaceText::asWritten(const std::string& text) {
    static const kit::Pattern TYPED = *kit::Pattern::read("&amp;(?=#?\\w+;)");  // see CommonFunctions::filter
    return TYPED.replaceAll(kit::replaced(kit::replaced(text, "&lt;", "<"), "&gt;", ">"), "&");
}

std::string FaceText::code(int face) {
    return "\\\\" + std::string(face < 10 ? "0" : "") + std::to_string(face) + "\\";
}

std::string FaceText::frame(int face) {
    constexpr int ROW = 6;
    return std::to_string(face / ROW) + std::to_string(face % ROW);
}

std::string IconProvider::keyOf(int face) {
    return (face < 10 ? "f0" : "f") + std::to_string(face);
}

std::string IconProvider::getMessage(std::string_view key) {
    const int face = key.empty() ? 0 : std::atoi(std::string(key.substr(1)).c_str());
    const bool isThere = face >= 0 && face < FACES && key == keyOf(face);
    return isThere ? LangChat::sentence(std::string("chatFace") + NAMES[face]) : "";
}

std::string IconProvider::getId(std::string_view name) {
    for (int face = 0; face < FACES; ++face)
        if (getMessage(keyOf(face)) == name) return keyOf(face);
    return {};
}

}  // namespace game
