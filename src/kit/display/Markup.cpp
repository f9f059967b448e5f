#include <algorithm>
#include <charconv>
#include <map>
#include <utility>

#include "kit/base/Utf8.h"
#include "kit/display/TextLayout.h"

namespace kit {
namespace {

constexpr std::string_view BLANKS = " \t\r\n,";

struct Tag {
    std::string name;
    bool closes = false;
    std::map<std::string, std::string> attributes;
};

// Takes words from the front of a text.
class Words {
public:
    explicit Words(std::string_view text) : left_(text) {}

    bool atEnd() const { return left_.empty(); }
    void skip(std::string_view any) { left_.remove_prefix(std::min(left_.find_first_not_of(any), left_.size())); }
    std::string until(std::string_view ends) {
        const std::string_view word = left_.substr(0, left_.find_first_of(ends));
        left_.remove_prefix(word.size());
        return std::string(word);
    }
    char take(std::string_view any) {  // 0: something else comes next
        if (left_.empty() || any.find(left_.front()) == any.npos) return 0;
        const char taken = left_.front();
        left_.remove_prefix(1);
        return taken;
    }

private:
    std::string_view left_;
};

std::string readValue(Words& words) {
    words.skip(BLANKS);
    if (!words.take("=")) return {};
    words.skip(BLANKS);
    const char quote = words.take("\"'");
    if (!quote) return words.until(BLANKS);
    std::string value = words.until({&quote, 1});
    words.take({&quote, 1});
    return value;
}

// What stands between < and >. Attributes are parted by blanks or commas, their values in either quotes or in none.
Tag readTag(std::string_view inside) {
    Words words(inside);
    Tag tag;
    tag.closes = words.take("/");
    tag.name = lowerCase(words.until(" \t\r\n,/"));
    for (words.skip(" \t\r\n,/"); !words.atEnd(); words.skip(" \t\r\n,/")) {
        const std::string name = lowerCase(words.until(" \t\r\n,="));
        const std::string value = readValue(words);
        if (!name.empty()) tag.attributes[name] = value;
    }
    return tag;
}

std::string readEntity(std::string_view name) {
    static const std::map<std::string_view, std::string_view> NAMES = {
        {"lt", "<"}, {"gt", ">"}, {"amp", "&"}, {"quot", "\""}, {"apos", "'"}, {"nbsp", "\u00A0"}};
    const auto found = NAMES.find(name);
    if (found != NAMES.end()) return std::string(found->second);
    if (!name.starts_with('#')) return {};
    const bool hex = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
    unsigned code = 0;
    const char* begin = name.data() + (hex ? 2 : 1);
    const auto [end, error] = std::from_chars(begin, name.data() + name.size(), code, hex ? 16 : 10);
    const bool isCharacter = code > 0 && code < 0x110000 && (code < 0xD800 || code > 0xDFFF);
    return error == std::errc() && end == name.data() + name.size() && isCharacter ? toUtf8(static_cast<char32_t>(code))
                                                                                   : "";
}

class Reader {
public:
    explicit Reader(const TextFormat& format) : open_{{"", {.text = {}, .format = format}}} {}

    std::vector<TextRun> read(std::string_view html) {
        while (!html.empty()) {
            const std::size_t mark = std::min(html.find_first_of("<&"), html.size());
            write(html.substr(0, mark));
            html.remove_prefix(mark);
            if (!html.empty()) html.remove_prefix(html.front() == '<' ? takeTag(html) : takeEntity(html));
        }
        return std::move(result_);
    }

private:
    struct Open {
        std::string tag;
        TextRun run;  // without text: how everything inside looks
    };

    void write(std::string_view text) {
        if (text.empty()) return;
        const TextRun& look = open_.back().run;
        const bool isNew = result_.empty() || result_.back().format != look.format || result_.back().href != look.href;
        if (isNew) result_.push_back(look);
        result_.back().text += toUtf32(text);
    }

    std::size_t takeEntity(std::string_view html) {
        const std::size_t end = html.find(';');
        const std::string character = end < 12 ? readEntity(html.substr(1, end - 1)) : "";
        write(character.empty() ? "&" : character);
        return character.empty() ? 1 : end + 1;
    }

    std::size_t takeTag(std::string_view html) {
        const std::size_t end = html.find('>');
        const char first = html.size() > 1 ? html[1] : ' ';
        const bool isTag = end != html.npos && (first == '/' || (first | 0x20) >= 'a') && (first | 0x20) <= 'z';
        if (!isTag) {
            write("<");
            return 1;
        }
        const Tag tag = readTag(html.substr(1, end - 1));
        if (tag.name == "br")
            write("\n");
        else if (tag.closes)
            close(tag.name);
        else
            open(tag);
        return end + 1;
    }

    void close(const std::string& name) {
        const auto same = [&](const Open& one) { return one.tag == name; };
        const auto found = std::find_if(open_.rbegin(), open_.rend(), same);
        if (name.empty() || found == open_.rend()) return;
        open_.erase(found.base() - 1, open_.end());
        if (name == "p") write("\n");
    }

    void open(const Tag& tag) {
        TextRun run = open_.back().run;
        const auto given = [&](const char* name) {
            const auto found = tag.attributes.find(name);
            return found == tag.attributes.end() ? std::string() : found->second;
        };
        if (tag.name == "b") run.format.bold = true;
        if (tag.name == "i") run.format.italic = true;
        if (tag.name == "u") run.format.underline = true;
        if (tag.name == "a") run.href = given("href");
        if (tag.name == "font") {
            run.format.colour = readColour(given("color"), run.format.colour);
            if (!given("face").empty()) run.format.font = given("face");
            float size = 0;
            const std::string text = given("size");
            std::from_chars(text.data(), text.data() + text.size(), size);
            if (size >= 1 && size <= 200) run.format.size = size;
        }
        open_.push_back({tag.name, run});
    }

    std::vector<Open> open_;
    std::vector<TextRun> result_;
};

}  // namespace

std::vector<TextRun> readMarkup(std::string_view html, const TextFormat& format) {
    return Reader(format).read(html);
}

}  // namespace kit
