#include "RuleChecks.h"
#include "game/rules/LangChat.h"
#include "game/rules/Language.h"
#include "kit/base/Pattern.h"
#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

// A name's width in the name field: 1 for a letter or digit, 2 for any other character.
int width(const std::string& name) {
    int units = 0;
    for (const char32_t character : kit::toUtf32(name)) units += character < 0x80 ? 1 : 2;
    return units;
}

TEST(Nicknames, FitTheNameField) {
    const Rule_nickName& lists = Ini_Rules::ruleNickNameArr();
    const std::pair<int, int> WIDTHS[] = {{3, 6}, {4, 4}, {2, 2}, {6, 12}};
    for (std::size_t i = 0; i < 4; ++i)
        for (const std::string& word : lists[i]) {
            EXPECT_TRUE(width(word) >= WIDTHS[i].first && width(word) <= WIDTHS[i].second) << word;
            EXPECT_EQ(word.find_first_of(" <>\r"), std::string::npos) << word;
        }
}

TEST(Talks, FitTheirBubble) {
    const std::pair<const char*, const Table<Rule_talk>*> TALKS[] = {
        {"tankTalk", &Ini_Rules::ruleTankGenTalk()},           {"tankTalkTwo", &Ini_Rules::ruleTankGenTalkTwo()},
        {"tankTalkThree", &Ini_Rules::ruleTankGenTalkThree()}, {"BossTalk", &Ini_Rules::ruleBossGenTalk()},
        {"BossTalkTwo", &Ini_Rules::ruleBossGenTalkTwo()},     {"fuGenTalk", &Ini_Rules::ruleFuGenTalk()},
        {"fuGenTalkTwo", &Ini_Rules::ruleFuGenTalkTwo()}};
    for (const auto& [name, talk] : TALKS) {
        EXPECT_GE(talk->size(), 10) << name;
        int number = 0;
        for (const Rule_talk& row : *talk) {
            EXPECT_EQ(row.nType, ++number) << name;
            EXPECT_LE(kit::utf16Length(row.strIntro), 38) << name << ", row " << row.nType;
            EXPECT_EQ(row.strIntro.find_first_of("<>\n"), std::string::npos) << name << ", row " << row.nType;
        }
    }
}

TEST(Talks, GiveHintsAndAdvice) {
    for (const Rule_talk& row : Ini_Rules::ruleGenTalk())
        EXPECT_FIELD(row, strIntro, kit::utf16Length(row.strIntro) >= 12 && kit::utf16Length(row.strIntro) <= 27);
    EXPECT_EQ(Ini_Rules::ruleGenTalk().find(4)->strIntro, Ini_Rules::ruleGenTalk().find(11)->strIntro + "。");
    for (const Rule_talk& row : Ini_Rules::ruleZhugeliangTalk())
        EXPECT_FIELD(row, strIntro, kit::utf16Length(row.strIntro) >= 20 && kit::utf16Length(row.strIntro) <= 70);
}

TEST(ChatPhrases, AreAllThere) {
    const LangChat::Phrases& phrases = LangChat::phrases();
    for (const auto& [key, parts] : phrases) EXPECT_EQ(parts.size(), key == "connectError_1" ? 2 : 1) << key;
    for (int face = 1; face <= 40; ++face) {
        const std::size_t length = kit::utf16Length(LangChat::sentence("chatFace_" + std::to_string(face)));
        EXPECT_TRUE(length >= 1 && length <= 3) << "chatFace_" << face;
    }
}

TEST(Lessons, LieUnderTheirNumbers) {
    const auto& lessons = Ini_Rules::ruleNewerDict();
    for (const auto& [id, lesson] : lessons) {
        EXPECT_LT(id, lessons.size());
        EXPECT_EQ(lesson.child("trigId").text(), std::to_string(id));
        EXPECT_FALSE(lesson.children("step").empty()) << id;
    }
}

std::vector<kit::Pattern> bannedWords() {
    std::vector<kit::Pattern> words;
    for (const std::string_view line : kit::split(kit::trimmed(kit::resource("words/banned.txt")), "\n")) {
        const auto pattern = kit::Pattern::read(line);
        EXPECT_TRUE(pattern && !line.empty()) << "line " << words.size() + 1 << ": " << line;
        if (pattern) words.push_back(*pattern);
    }
    return words;
}

bool isBanned(const std::string& text, const std::vector<kit::Pattern>& words) {
    return std::any_of(words.begin(), words.end(), [&](const kit::Pattern& word) { return word.matches(text); });
}

TEST(BannedWords, LeaveTheGamesOwnWordsAlone) {
    std::vector<std::string> own;
    for (const auto& list : Ini_Rules::ruleNickNameArr()) own.insert(own.end(), list.begin(), list.end());
    for (const Rule_general_text& general : Ini_Rules::ruleGeneralDict()) own.push_back(general.strName);
    for (const auto& [key, parts] : LangChat::phrases()) own.insert(own.end(), parts.begin(), parts.end());
    const std::vector<kit::Pattern> words = bannedWords();
    for (const std::string& text : own) EXPECT_FALSE(isBanned(text, words)) << text;
}

TEST(BannedWords, TellPlayersFromSellers) {
    const std::vector<kit::Pattern> words = bannedWords();
    for (const char* talk :
         {"增加VIP等级有什么用", "去哪刷银子最快", "商城里买元宝划算吗", "一起刷单人副本", "同队的加VIP吗"})
        EXPECT_FALSE(isBanned(talk, words)) << talk;
    for (const char* offer :
         {"代刷元宝，包满意", "刷元宝软件，先试后买", "高价收元宝", "卖元宝加V：abc", "买账号的来", "刷单日结"})
        EXPECT_TRUE(isBanned(offer, words)) << offer;
}

}  // namespace
}  // namespace game
