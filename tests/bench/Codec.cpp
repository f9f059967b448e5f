#include <functional>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "Bench.h"
#include "game/net/Coding.h"
#include "kit/base/Json.h"
#include "kit/base/MessagePack.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Substitute.h"

namespace {

using game::Value;

constexpr int GENERALS = 200, PIECES = 4, STONES = 3, SKILLS = 4, ROUNDS = 40;

// Behind the name of a list stands how the side marks it: a request says that it is one, a reply names its count.
constexpr std::string_view FIELDS = R"(
  <s name="gid" type="2" arrNum="1"/><s name="type" type="1" arrNum="1"/><s name="name" type="0" arrNum="1"/>
  <s name="level" type="1" arrNum="1"/><s name="force" type="2" arrNum="1"/><s name="defend" type="2" arrNum="1"/>
  <s name="power" type="2" arrNum="1"/><s name="speed" type="2" arrNum="1"/>
  <s {0}="skills" type="1" arrNum="1"/><s name="object" type="2" arrNum="2"/>
  <s {0}="equip" type="1" arrNum="1"/>
    <s name="equipid" type="2" arrNum="2"/><s name="equipType" type="1" arrNum="2"/>
    <s name="attack" type="2" arrNum="2"/><s name="artifice_num" type="1" arrNum="2"/>
    <s {0}="stones" type="1" arrNum="2"/><s name="stoneid" type="2" arrNum="3"/><s name="attr" type="2" arrNum="3"/>)";

// The same message in both directions, so that what is written can be read back.
game::Schema schema() {
    return game::Schema(kit::substitute(
        R"(<coding><Message><nID>1</nID><cs><s name="nArg0.generals" type="1" dataType="arr"/>{0}</cs>
           <sc><s name="num" type="1" arr="generals"/>{1}</sc></Message></coding>)",
        kit::substitute(FIELDS, R"(dataType="arr" name)"), kit::substitute(FIELDS, R"(name="num" arr)")));
}

Value listOf(int count, const std::function<Value(int)>& make) {
    Value list = Value::list();
    for (int i = 0; i < count; ++i) list.add(make(i));
    return list;
}

Value general(int id) {
    const auto stone = [&](int i) { return Value{{"stoneid", id * 1000 + i}, {"attr", 40 + i}}; };
    const auto piece = [&](int i) {
        return Value{{"equipid", id * 100 + i},
                     {"equipType", 20 + i},
                     {"attack", 900 + id},
                     {"artifice_num", i},
                     {"stones", listOf(STONES, stone)}};
    };
    return Value{{"gid", id},
                 {"type", id % 335},
                 {"name", "常山赵子龙"},
                 {"level", id % 70},
                 {"force", 12'000 + id},
                 {"defend", 9'000 + id},
                 {"power", 70'000 + id},
                 {"speed", 300 + id},
                 {"skills", listOf(SKILLS, [&](int i) { return Value(id * 10 + i); })},
                 {"equip", listOf(PIECES, piece)}};
}

// The object's size as MessagePack stands for its size everywhere, so that more is faster.
template <class Work>
void measure(const char* name, std::size_t bytes, const Work& work) {
    std::vector<double> lengths;
    for (int i = 0; i < ROUNDS; ++i) {
        const Stopwatch watch;
        if (!work()) throw std::runtime_error(std::string(name) + " did nothing");
        lengths.push_back(watch.ms());
    }
    row(name, static_cast<double>(bytes) / median(std::move(lengths)) / 1000, "MB/s");
}

}  // namespace

void measureCodec(const std::string&) {
    kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    const game::Coding coding{schema()};
    const Value army = {{"generals", listOf(GENERALS, general)}};
    const std::string packed = kit::messagepack::write(army);
    const Value::List arguments{army};
    const std::string message = std::string("\0\1", 2) + coding.encode(1, arguments);
    if ((*coding.decode(message))["generals"][GENERALS - 1]["equip"][PIECES - 1]["stones"].size() != STONES)
        throw std::runtime_error("the message does not come back as it went");

    measure("codec_decode", packed.size(), [&] { return coding.decode(message).has_value(); });
    measure("codec_encode", packed.size(), [&] { return !coding.encode(1, arguments).empty(); });
    measure("messagepack_decode", packed.size(), [&] {
        std::string_view bytes = packed;
        return kit::messagepack::read(bytes).has_value();
    });
    measure("messagepack_encode", packed.size(), [&] { return !kit::messagepack::write(army).empty(); });

    const nlohmann::json same = nlohmann::json::from_msgpack(packed);
    measure("nlohmann_decode", packed.size(), [&] { return nlohmann::json::from_msgpack(packed).is_object(); });
    measure("nlohmann_encode", packed.size(), [&] { return !nlohmann::json::to_msgpack(same).empty(); });
}
