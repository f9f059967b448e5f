#include "game/sheets/SheetFile.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>

#include "game/assets/CCAssets.h"
#include "game/core/CClog.h"
#include "game/sheets/PictureName.h"
#include "game/sheets/Proof.h"
#include "kit/base/Json.h"
#include "kit/base/Resource.h"
#include "kit/platform/Files.h"

namespace game {
namespace {

// What may hold the items of another sheet, by its name.
constexpr std::string_view HOLDERS[] = {"sheet", "list", "grid"};

// "../parts/price" in "town/bag" is "parts/price"; so is "../parts/price.json".
std::string beside(std::string_view sheet, std::string_view name) {
    std::filesystem::path path = std::filesystem::path(sheet).parent_path() / name;
    if (path.extension() == ".json") path.replace_extension();
    return path.lexically_normal().string();
}

std::string textOf(std::string_view sheet) {
    const std::string name = "screens/" + std::string(sheet) + ".json";
    if (!SheetFile::folder.empty())
        if (const auto drawn = kit::readFile(SheetFile::folder + "/" + std::string(sheet) + ".json")) return *drawn;
    return std::string(kit::resource(name));
}

const Value& sheetNamed(std::string_view sheet);

// Puts the items of the sheets that are named here in their places.
Value joined(Value items, std::string_view sheet) {
    Value all = Value::list();
    for (Value item : items.items()) {
        for (const std::string_view holder : HOLDERS)
            if (item[holder].isText())
                item.set(holder, sheetNamed(beside(sheet, item[holder].text()))["items"]);
            else if (item.has(holder))
                item.set(holder, joined(item[holder], sheet));
        if (item.has("group")) item.set("group", joined(item["group"], sheet));
        all.add(std::move(item));
    }
    return all;
}

const Value& sheetNamed(std::string_view sheet) {
    static std::map<std::string, Value, std::less<>> sheets;
    if (const auto known = sheets.find(sheet); known != sheets.end()) return known->second;
    const std::string file = "screens/" + std::string(sheet) + ".json", text = textOf(sheet);
    if (text.empty()) throw std::runtime_error("there is no " + file);
    Value read = kit::json::readOwn(file, text);
    if (!SheetFile::folder.empty()) proofreadSheet(read);
    read.set("items", joined(read["items"], sheet));
    return sheets.emplace(sheet, std::move(read)).first->second;
}

void gather(const Value& value, std::vector<std::string>& pictures) {
    if (value.isText() && !PictureName::of(value.text()).path.empty()) pictures.push_back(value.text());
    for (const Value& item : value.items()) gather(item, pictures);
    for (const auto& [name, field] : value.fields()) gather(field, pictures);
}

}  // namespace

const Value& SheetFile::items(std::string_view sheet) {
    return sheetNamed(sheet)["items"];
}

const Value& SheetFile::sample(std::string_view sheet) {
    return sheetNamed(sheet)["sample"];
}

std::vector<std::string> SheetFile::pictures(std::string_view sheet) {
    std::vector<std::string> pictures;
    gather(items(sheet), pictures);
    return pictures;
}

std::vector<std::string> SheetFile::atlases(std::string_view sheet) {
    std::set<std::string> files;
    for (const std::string& picture : pictures(sheet)) files.insert(CCpath(PictureName::of(picture).path));
    for (const Value& name : sheetNamed(sheet)["atlases"].items())
        files.insert(CCpath(AssetsConstant::named(name.text())));
    return {files.begin(), files.end()};
}

kit::TexturePtr SheetFile::picture(std::string_view name) {
    if (name.empty()) return nullptr;
    const PictureName wanted = PictureName::of(name);
    const AtlasPtr atlas = wanted.path.empty() ? nullptr : CCAssets::instance().getAtlasCopy(CCpath(wanted.path));
    kit::TexturePtr picture = atlas ? atlas->texture(wanted.frame) : nullptr;
    if (!picture) CClog(LogTag::WARNING, "Sheet", "there is no picture {0}", name);
    return picture;
}

std::vector<kit::TexturePtr> SheetFile::frames(std::string_view begin) {
    const PictureName wanted = PictureName::of(begin);
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath(wanted.path));
    return atlas ? atlas->textures(wanted.frame) : std::vector<kit::TexturePtr>();
}

}  // namespace game
