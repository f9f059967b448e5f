#pragma once

#include "game/model/CountryWarPointModel.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// A city of the war: who governs it, with which generals, since when, and what that brings.
class CountryCityInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "CountryCityInfoDialog";

    CountryCityInfoDialog(CityPtr city, std::function<void()> conquer);

protected:
    void construct() override;

private:
    void askForGenerals();
    void showTime();
    void act();
    bool isMine() const { return city_->index == CountryWarPointModel::myPoint; }

    const CityPtr city_;
    const std::function<void()> conquer_;
    bool givesReward_ = false;  // so the button says; the city may be lost meanwhile
    int taskid_ = 0;
    std::shared_ptr<kit::ListOf<Value>> generals_;
};

std::string heldFor(int secondsLeft);  // 1:01:01 of the 24 hours

// The rules of the war.
class CountryHelpDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "CountryHelpDialog";

    CountryHelpDialog() : SheetDialog(ID, "map/war-help") {}
    void onClose() override;

protected:
    void construct() override;
};

}  // namespace game
