#include <algorithm>
#include <span>

#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr const char* SOCKETS[] = {"ston1", "ston2", "ston3"};
constexpr std::string_view INLAY = "stone_inlay";  // a lesson, where there is a gem that fits

int kindOf(const StoneData& gem) {
    const Rule_stone* rule = Ini_Rules::ruleStoneDict().find(gem.type);
    return rule ? rule->nKind : 0;
}

Value gemRow(int id) {
    const StoneData* gem = StoneDictModel::find(id);
    const StatKind* kind = gem ? statKind(kindOf(*gem)) : nullptr;
    if (!kind) return {};
    Value row = ItemCard::of(*gem);
    row.set("gives", Language::msg(kind->name) + "+" + std::to_string(gem->attr));
    return row;
}

Value socketWords(const EquipmentData& piece, int socket) {
    if (socket >= piece.stone_hole) return Value{{"box", "EQUIPMENTINFOIMG:box_lock"}};
    const int gem = piece.nStoreArr[static_cast<std::size_t>(socket)];
    return Value{{"box", gem > 0 ? "EQUIPMENTINFOIMG:gen_box" : "EQUIPMENTINFOIMG:gen_box_open"},
                 {"gem", gem > 0 ? "EQUIPMENTINFOIMG:gen" + std::to_string(piece.nKind) : ""},
                 {"gift", ItemCard::giftOf(piece, gem)}};
}

std::vector<int> loose(int kind) {
    std::vector<int> gems;
    for (const auto& [id, gem] : StoneDictModel::dictStone)
        if (gem.equipId == -1 && kindOf(gem) == kind) gems.push_back(id);
    std::ranges::stable_sort(gems, std::greater(), [](int id) { return StoneDictModel::find(id)->attr; });
    return gems;
}

}  // namespace

// The sockets of a piece of equipment. News: {id}; all others: something has changed.
class StonDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "StonDialog";

    StonDialog() : SheetDialog(ID, "generals/gem-sockets") {
        tips_.isThere = [this](std::string_view) { return id_ != 0; };
        tips_.isPast = [this](std::string_view target) { return id_ && target == INLAY && stonList_->items().empty(); };
    }
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    void tappedSocket(int socket);  // from 0
    void openNext(const EquipmentData& piece);
    void inlay(int gem);

    int id_ = 0;
    std::shared_ptr<kit::ListOf<int>> stonList_;  // gems, the strongest first
};

void StonDialog::construct() {
    lay();
    for (int socket = 0; socket < static_cast<int>(std::size(SOCKETS)); ++socket)
        sheet_.on(SOCKETS[socket], [this, socket] { tappedSocket(socket); });
    stonList_ = sheet_.list<int>("stonList", gemRow);
    stonList_->onTap([this](int gem) { inlay(gem); });
}

void StonDialog::update(const Value& about) {
    if (about.has("id")) id_ = about["id"].integer();
    const EquipmentData* piece = EquipmentDictMode::find(id_);
    if (!piece) return onClose();
    Value words = {{"picture", ItemCard::of(*piece)["picture"]}};
    for (int socket = 0; socket < static_cast<int>(std::size(SOCKETS)); ++socket)
        words.set(SOCKETS[socket], Value::list({socketWords(*piece, socket)}));
    sheet_.fill(words);
    stonList_->setItems(loose(piece->nKind));
    tips_.showPending();
}

void StonDialog::tappedSocket(int socket) {
    const EquipmentData* piece = EquipmentDictMode::find(id_);
    if (!piece) return;
    if (socket > piece->stone_hole) return say("ston_message_11");
    if (socket == piece->stone_hole) return openNext(*piece);
    const int gem = piece->nStoreArr[static_cast<std::size_t>(socket)];
    if (gem <= 0) return say("ston_message_12");
    openDialog("RemoveStone", {{"id", id_}, {"stoneid", gem}});
}

void StonDialog::openNext(const EquipmentData& piece) {
    const auto price = [id = id_, open = piece.stone_hole]() -> std::optional<ItemPrice> {
        const EquipmentData* now = EquipmentDictMode::find(id);
        if (!now || now->stone_hole != open) return std::nullopt;  // opened while he was asked
        return open == 1 ? ItemPrice::SECOND_SOCKET : ItemPrice::THIRD_SOCKET;
    };
    payWith(price, [id = id_](int ingots) { server().ask(NET_COMM_EQUIP_HOLE, {id, ingots}); });
}

void StonDialog::inlay(int gem) {
    const EquipmentData* piece = EquipmentDictMode::find(id_);
    if (!piece) return;
    const auto open = std::span(piece->nStoreArr).first(static_cast<std::size_t>(piece->stone_hole));
    if (std::ranges::none_of(open, [](int held) { return held <= 0; }))
        return say(open.size() < piece->nStoreArr.size() ? "ston_message_13" : "ston_message_14");
    GlobalAlert::show(
        Language::msg("ston_message_15"), {},
        [id = id_, gem] {
            server().ask(NET_COMM_EQUIP_STONE, {id, gem});
        },
        [] {});
}

// ---- out again

// What shall become of a gem that leaves its socket? News: {id, stoneid}.
class RemoveStone : public SheetDialog {
public:
    static constexpr std::string_view ID = "RemoveStone";

    RemoveStone() : SheetDialog(ID, "generals/gem-removal") {}
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    enum Way { SMASHED = 1, KEPT };
    void remove(Way way, const ItemPrice& price);
    void smash();

    int id_ = 0, stoneid_ = 0;
};

void RemoveStone::construct() {
    lay();
    sheet_.on("smash", [this] { smash(); });
    sheet_.on("keep", [this] { remove(KEPT, ItemPrice::GEM_KEPT); });
}

void RemoveStone::update(const Value& about) {
    if (about.has("id")) id_ = about["id"].integer(), stoneid_ = about["stoneid"].integer();
    const EquipmentData* piece = EquipmentDictMode::find(id_);
    if (!piece) return onClose();
    sheet_.fill({{"hole", "UI:hole_" + std::to_string(piece->nKind)}, {"gift", ItemCard::giftOf(*piece, stoneid_)}});
}

void RemoveStone::remove(Way way, const ItemPrice& price) {
    payWith(price, [id = id_, gem = stoneid_, way](int ingots) {
        server().ask(NET_COMM_EQUIP_REMOVE_STONE, {id, gem, int{way}, ingots});
    });
    if (price.isWithinReach()) onClose();
}

void RemoveStone::smash() {
    const StoneData* gem = StoneDictModel::find(stoneid_);
    if (!gem) return;
    const std::string name = ItemCard::ofType(gem->type)["name"].text() + "+" + std::to_string(gem->attr);
    ItemPrice price = ItemPrice::GEM_SMASHED;
    price.loses = Language::msg("ston_smash", name);
    remove(SMASHED, price);
}

void enterSockets(Registry& game) {
    game.dialog<StonDialog>();
    game.dialog<RemoveStone>();
}

}  // namespace game
