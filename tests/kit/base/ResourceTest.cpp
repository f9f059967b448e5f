#include <gtest/gtest.h>

#include "kit/base/Resource.h"

namespace kit {

TEST(Resource, GivesAnEmbeddedFileByItsPathAndNothingForAnotherName) {
    EXPECT_TRUE(resource("CMakeLists.txt").starts_with("room_test(kit_base_test"));
    EXPECT_TRUE(resource("CMakeLists").empty());
}

}  // namespace kit
