#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/battle/NewParticleCache.h"

namespace game {
namespace {

constexpr std::size_t SIZE = 64;

TEST(NewParticleCache, GivesBackTheLastPlaceFirstAndKeepsNoMoreThanItNeeds) {
    NewParticleCache cache;
    std::vector<void*> out(16);
    for (void*& place : out) place = cache.particleNew("bomb", SIZE);
    for (int i = 0; i < 11; ++i) cache.particleRelease("bomb", SIZE, out[i]);  // the eleventh finds ten
    for (const int kept : {2, 1, 0}) EXPECT_EQ(cache.particleNew("bomb", SIZE), out[kept]);
    for (const int left : {0, 1, 2, 11, 12, 13, 14, 15}) cache.particleRelease("bomb", SIZE, out[left]);
}

TEST(NewParticleCache, KnowsOnlyItsKinds) {
    NewParticleCache cache;
    EXPECT_EQ(cache.particleNew("skill", SIZE), nullptr);
    cache.particleRelease("skill", SIZE, new std::byte[SIZE]);  // it was asked for
    try {
        cache.particleRelease("equipment", SIZE, new std::byte[SIZE]);
        FAIL();
    } catch (const std::logic_error& fault) {
        EXPECT_STREQ(fault.what(), "no particle named equipment");
    }
}

TEST(NewParticleCache, ThingsLeaveTheirPlaceToTheNextAlsoAfterTheBattle) {
    auto cache = std::make_shared<NewParticleCache>();
    auto first = cache->make<std::string>("props", "silver");
    const void* place = first.get();
    first.reset();
    first = cache->make<std::string>("props", "food");
    EXPECT_EQ(first.get(), place);
    cache.reset();
    EXPECT_EQ(*first, "food");
}

}  // namespace
}  // namespace game
