#include "kit/base/Resource.h"

#include <gtest/gtest.h>

namespace kit {

TEST(Resource, GivesAnEmbeddedFileByItsPathAndNothingForAnotherName) {
    EXPECT_TRUE(resource("CMakeLists.txt").starts_with("room_test(kit_base_test"));
    EXPECT_TRUE(resource("CMakeLists").empty());
}

}  // namespace kit
