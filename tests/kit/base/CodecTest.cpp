#include <gtest/gtest.h>

#include <ctime>
#include <functional>

#include "kit/base/Amf3.h"
#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/MessagePack.h"
#include "kit/base/Pattern.h"
#include "kit/base/Utf8.h"
#include "kit/base/Xml.h"
#include "kit/base/Zlib.h"

namespace kit {
namespace {

std::string fuzzed(std::string bytes, unsigned seed) {
    for (int i = 0; i < 3; ++i) {
        seed = seed * 1103515245 + 12345;
        bytes[(seed >> 8) % bytes.size()] = static_cast<char>(seed >> 16);
    }
    return bytes.substr(0, bytes.size() - seed % 3);
}

Value player() {
    return Value{
        {"name", "赵云"},
        {"silver", 1234567},
        {"debt", -40},
        {"share", 0.25},
        {"ready", true},
        {"far", std::int64_t{1} << 40},
        {"guests", Value::list({"关羽", Value(), Value::list({1, 2})})},
    };
}

// Reads what it wrote, and stays whole on anything else.
template <class Read, class Write>
void survives(Read read, Write write) {
    const std::string written = write(player());
    std::string_view rest = written;
    const std::optional<Value> value = read(rest);
    ASSERT_TRUE(value);
    EXPECT_EQ((*value)["guests"][2][1].integer(), 2);
    EXPECT_EQ((*value)["far"].real(), 1099511627776.0);
    EXPECT_EQ((*value)["debt"].integer(), -40);
    EXPECT_TRUE(rest.empty());
    for (unsigned seed = 0; seed < 20000; ++seed) {
        const std::string broken = fuzzed(written, seed);
        std::string_view bytes = broken;
        read(bytes);
    }
}

TEST(Codecs, ReadWhatTheyWroteAndSurviveBrokenBytes) {
    survives([](std::string_view& bytes) { return amf3::read(bytes); }, amf3::write);
    survives([](std::string_view& bytes) { return messagepack::read(bytes); }, messagepack::write);
    survives(
        [](std::string_view& bytes) {
            const std::string_view text = std::exchange(bytes, {});
            return json::read(text);
        },
        json::write);
}

TEST(Json, ReadsAndWritesALongObjectInNoTime) {
    std::string page = "{\"first\":1";
    for (int i = 0; i < 100'000; ++i) page += ",\"" + std::to_string(i) + "\":0";
    const std::clock_t begin = std::clock();
    const std::optional<Value> value = json::read(page += "}");
    ASSERT_TRUE(value);
    EXPECT_EQ(json::write(*value), page);
    EXPECT_LT(std::clock() - begin, 3 * CLOCKS_PER_SEC);
}

TEST(MessagePack, KeepsTheSignOfNumbersBeyondAllOthers) {
    std::string_view bytes("\xCF\x80\0\0\0\0\0\0\0", 9);
    EXPECT_EQ(messagepack::read(bytes)->real(), 9223372036854775808.0);
}

TEST(Amf3, KeepsClassesDictionariesAndReferences) {
    const Value state = amf3::typed("CacheObject", {{"servers", amf3::typed(amf3::DICTIONARY, {{"s1", 1}})}});
    const std::string written = amf3::write(state);
    std::string_view bytes = written;
    EXPECT_EQ(amf3::read(bytes), state);

    // ["ab", {x: "ab"}, the same object again], as other writers shorten it
    std::string_view shared(
        "\x09\x07\x01\x06\x05"
        "ab"
        "\x0A\x0B\x01\x03x\x06\x00\x01\x0A\x02",
        19);
    const std::optional<Value> list = amf3::read(shared);
    ASSERT_TRUE(list);
    EXPECT_EQ((*list)[2]["x"].text(), "ab");
}

TEST(Amf3, RefusesAFileThatUnfoldsWithoutEnd) {
    std::string nested("\x09\x81\x01\x01", 4);  // a list of 64, each holding the one before twice
    for (int i = 0; i < 64; ++i) {
        nested += std::string("\x09\x05\x01", 3);
        const std::string before = i ? std::string("\x09") + static_cast<char>(i * 2) : "\x01";
        nested += before + before;
    }
    std::string_view bytes = nested;
    EXPECT_FALSE(amf3::read(bytes));
}

TEST(Amf3, RefusesAClassWhoseLongNamesUnfoldWithEachObject) {
    constexpr int OBJECTS = 30'000;
    std::string file("\x09\x83\xD4\x61\x01", 5);  // a list of 30,000
    file += std::string("\x0A\x13\x01\x87\xFF\x7F", 6) + std::string(0xFFFF, 'x') + "\x01";
    for (int i = 1; i < OBJECTS; ++i) file += "\x0A\x01\x01";  // of the same class
    std::string_view bytes = file;
    EXPECT_FALSE(amf3::read(bytes));
}

TEST(Amf3, WritesAClassThatCountsItsOwnMembers) {
    Value::Object fields{{"$type", "General"}, {"$type", "again"}, {"name", "赵云"}};
    const std::string written = amf3::write(Value::list({Value::object(std::move(fields)), "behind it"}));
    std::string_view bytes = written;
    const std::optional<Value> list = amf3::read(bytes);
    ASSERT_TRUE(list);
    EXPECT_EQ((*list)[0]["name"].text(), "赵云");
    EXPECT_EQ((*list)[1].text(), "behind it");
}

TEST(Utf8, CountsAsPlayersDo) {
    EXPECT_EQ(utf16Length("赵a𠀀"), 4u);
    EXPECT_EQ(utf16Prefix("赵a𠀀", 3), "赵a");
    EXPECT_EQ(toUtf8(toUtf16("赵a𠀀")), "赵a𠀀");
    EXPECT_FALSE(isUtf8("\xE8\xB5"));
    EXPECT_FALSE(isUtf8("\xC0\xAF"));
    EXPECT_EQ(toUtf8(toUtf32("a\xFFz")), "a\uFFFDz");
}

TEST(Zlib, UnpacksNoMoreThanAllowed) {
    const std::string zeros(1 << 20, '\0');
    EXPECT_EQ(unpacked(packed(zeros)), zeros);
    EXPECT_FALSE(unpacked(packed(zeros), 1000));
    EXPECT_FALSE(unpacked(packed(zeros).substr(0, 100)));
    EXPECT_FALSE(unpacked("no stream at all"));
}

std::string complaint(const std::function<void()>& read) {
    try {
        read();
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "";
}

TEST(OwnFiles, NameTheLineOfAFault) {
    EXPECT_EQ(complaint([] { Xml::readOwn("tea.xml", "<tea>\n<cup></tea>\n"); }),
              "tea.xml, line 2: Start-end tags mismatch");
    const std::string json = complaint([] { json::readOwn("tea.json", "{\"cups\": 1,\n // a pot\n,}"); });
    EXPECT_TRUE(json.starts_with("tea.json, line 3, column 1: unexpected ','")) << json;
    EXPECT_EQ(complaint([] { json::readOwn("tea.json", R"({"cups": 1, "pots": 2, "cups": 3})"); }),
              R"(tea.json: "cups" is written twice, the second time behind {"pots":2})");
    EXPECT_EQ(complaint([] { json::readOwn("tea.json", "[1 /* cup */]"); }), "");
}

TEST(Digest, KnowsItsOwnersSignature) {
    EXPECT_EQ(md5("123456"), "e10adc3949ba59abbe56e057f20f883e");
    const std::string key = fromHex("3d4017c3e843895a92b70aa74d1b7ebc9c982ccf2ec4968cc0cd55f12af4660c");
    const std::string signature = fromHex(
        "92a009a9f0d4cab8720e820b5f642540a2b27b5416503f8fb3762223ebdb69da085ac1e43e15996e458f3613d0f11d8c387b2eaeb4302a"
        "eeb00d291612bb0c00");
    EXPECT_TRUE(isSignedBy(key, "\x72", signature));
    EXPECT_FALSE(isSignedBy(key, "\x73", signature));
    EXPECT_FALSE(isSignedBy(key.substr(1), "\x72", signature));
}

TEST(Pattern, ReplacesWholeCharacters) {
    EXPECT_EQ(Pattern::read("客服|GM\\d+")->replaceAll("我是客服GM12。", "***"), "我是******。");
    EXPECT_EQ(Pattern::read("x*")->replaceAll("赵x", "-"), "-赵--");
    EXPECT_FALSE(Pattern::read("(客服"));
}

}  // namespace
}  // namespace kit
