#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Label.h"

using namespace kit;

TEST(Label, CutsWhatIsTooLongForIt) {
    Finger finger;
    const auto label = finger.stage.add<Label>("WWWWWWWWWWWW");
    label->setWidth(160);
    label->setCut(true);
    label->validate();
    EXPECT_LE(label->field().textBounds().width, 160) << label->field().text();
    EXPECT_TRUE(label->field().text().ends_with("W…"));
    label->setText("赵云");
    label->validate();
    EXPECT_EQ(label->field().text(), "赵云");
}
