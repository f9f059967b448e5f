#include <gtest/gtest.h>

#include "kit/base/Record.h"
#include "kit/base/Value.h"

namespace kit {

TEST(Value, ReadsWhatIsThereAndGivesTheDefaultForAnythingElse) {
    const Value offer = {{"id", 7}, {"rate", 2.9}, {"level", "12"}, {"seats", Value::list({1, 2})}};
    EXPECT_EQ(offer["id"].integer(), 7);
    EXPECT_EQ(offer["rate"].integer(), 2);
    EXPECT_EQ(offer["level"].integer(), 12);
    EXPECT_EQ(offer["seats"][1].integer(), 2);

    EXPECT_EQ(offer["price"].integer(5), 5);
    EXPECT_EQ(offer["seats"][-1].integer(5), 5);
    EXPECT_EQ(offer["id"]["deeper"]["still"].text(), "");
    EXPECT_EQ(Value(1e300).integer(5), 5);
    EXPECT_EQ(Value(std::int64_t{1} << 40).integer(), 2147483647);
}

TEST(Value, CarriesALivingThingToWhoeverKnowsItsKind) {
    const Value body = Value::thing(std::make_shared<int>(7));
    EXPECT_EQ(*body.thing<int>(), 7);
    EXPECT_EQ(body.thing<double>(), nullptr);
}

struct Server {
    std::string id = "none", ip = "none";
    void members(auto& visit) { visit("id", id), visit("ip", ip); }
};

TEST(Record, ReadsANumberWhereATextIsWanted) {
    Server server;
    fromValue({{"id", 7}, {"ip", Value::list()}}, server);
    EXPECT_EQ(server.id, "7");
    EXPECT_EQ(server.ip, "none") << "of another kind";
}

}  // namespace kit
