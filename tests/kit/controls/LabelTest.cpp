#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Label.h"

using namespace kit;

TEST(Label, WritesSmallerWhatIsTooLongForIt) {
    Finger finger;
    const auto label = finger.stage.add<Label>("WWWWWWWWWWWW");
    label->validate();
    const float whole = label->field().textBounds().width;
    label->setWidth(0.8F * whole);
    label->setShrinks(true);
    label->validate();
    EXPECT_LE(label->field().textBounds().width, 0.8F * whole);
    label->setWidth(0.3F * whole);  // so small that nobody could read it: it is narrower, too
    label->validate();
    EXPECT_FLOAT_EQ(label->field().textBounds().width * label->field().scaleX, 0.3F * whole);
    label->setText("赵云");
    label->validate();
    EXPECT_EQ(label->field().format().size, label->format().size);
}
