#include <gtest/gtest.h>

#include "kit/base/ReusablePool.h"

namespace kit {
namespace {

struct Loader {
    int loaded = 0;
    void reset() { loaded = 0; }
};

TEST(ReusablePool, MakesANewOneOnlyWhenAllAreInUse) {
    auto pool = std::make_unique<ReusablePool<Loader>>();
    auto one = pool->getObject(), other = pool->getObject();
    EXPECT_NE(one, other);
    const Loader* first = one.get();
    one->loaded = 3;
    one.reset();
    one = pool->getObject();
    EXPECT_EQ(one.get(), first);
    EXPECT_EQ(one->loaded, 0);
    pool.reset();
    EXPECT_EQ(other->loaded, 0) << "who is in use outlives the pool";
}

}  // namespace
}  // namespace kit
