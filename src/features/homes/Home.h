#pragma once

#include <array>

#include "game/session/Growth.h"
#include "game/sheets/SheetDialog.h"
#include "game/widgets/DraggedGround.h"

namespace game {

// Where the horses of the formation live, or its pets: a land wider than the screen, and who looks after them.
class Home : public SheetDialog {
public:
    struct Kind {
        std::string_view id;
        Growing animal;
        int ground, keeper;       // pictures
        std::string_view hints;   // texts: this and a number from 1
        std::string_view shop;    // a text, …
        int building;             // …
        std::string_view lesson;  // … and what the tutorial calls it
    };
    static const std::array<Kind, 2> KINDS;

    explicit Home(const Kind& kind);

    void update(const Value&) override { showAnimals(); }
    void destroy() override;

protected:
    void construct() override;

private:
    struct Animal {
        int id = 0, gid = 0, type = 0, level = 0;  // id 0: there is none
        std::string name = {}, owner = {};
    };
    static constexpr int PLACES = 9;

    Animal at(int place) const;
    void showAnimals();
    void show(int place, kit::Sprite& cell, const Animal& before);
    void raiseEach();
    void visitShop();

    void speak();
    void showHint();

    const Kind& kind_;
    std::shared_ptr<DraggedGround> ground_;
    std::array<Animal, PLACES> animals_;  // as they stand there
    std::array<bool, PLACES> shines_{};   // when it rises
    bool speaks_ = true;
    int hint_ = 0;  // that comes next
    kit::Timer next_;
};

}  // namespace game
