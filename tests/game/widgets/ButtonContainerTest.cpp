#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/widgets/ButtonContainer.h"
#include "kit/controls/Finger.h"

namespace game {
namespace {

struct ButtonContainerTest : testing::Test, Finger {};

TEST_F(ButtonContainerTest, TellsOnceOfEachThatIsChosen) {
    const auto kinds = stage.add<ButtonContainer>(nullptr, nullptr, nullptr);
    kinds->setDataProvider({{.label = "武器", .data = 1}, {.label = "战甲", .data = 4, .row = 1, .col = 2}});
    std::vector<int> told;
    kinds->on(ButtonContainer::BUTTON_CLICK_EVENT,
              [&](const kit::Event& event) { told.push_back(event.data.integer()); });
    kinds->setIndex(1);
    kit::Button &weapons = kinds->getButtonAt(0), &armour = kinds->getButtonAt(1);
    EXPECT_TRUE(weapons.selected());
    EXPECT_EQ(armour.x, 246);
    EXPECT_EQ(armour.y, 48);
    for (kit::Button* tapped : {&weapons, &armour, &armour}) tapped->trigger();
    EXPECT_THAT(told, testing::ElementsAre(4));
    EXPECT_EQ(kinds->index(), 4);
    EXPECT_FALSE(weapons.selected());
}

}  // namespace
}  // namespace game
