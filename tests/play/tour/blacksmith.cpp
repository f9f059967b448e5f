#include "Tour.h"
#include "game/view/Dialog.h"

// Two pieces are made from all the crystals that the player has.
const Stage blacksmith("blacksmith", [](Player& player) {
    player.give("items=5001,5001,5001,5001,5001,5001,5001,5001,5001,5001,5003");
    player.tap("city");
    player.lookFor("wineBar");
    game::openDialog("BlacksmithShop");
    player.lookFor("合成武将装备");
    player.wait(0.5);
    player.picture("greeting");
    player.tap("合成武将装备");
    player.wait(2);
    player.picture("recipes");
    player.tap("make");
    player.wait(0.6);
    player.picture("stove");
    player.wait(1);
    player.picture("stove-glows");
    player.wait(0.8);
    player.picture("made");
    player.wait(3);
    player.tap("make");
    player.wait(5.5);
    player.picture("no-crystals");
    player.tap("战甲");
    player.wait(0.3);
    player.picture("armour");
    player.tap("recipes1");  // opens at a higher level
    player.wait(0.2);
    player.tap("升级");
    player.wait(0.5);
    player.picture("risen");
    player.wait(2);
});
