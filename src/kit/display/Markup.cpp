/*
 * Turns text with simple HTML tags into runs that each have one format and link, and carries on
 * past mistakes. Reader walks through the text once: plain pieces go to write(), a < to takeTag()
 * and an & to takeEntity(), and both of these return how many bytes they used up. A stack of open
 * tags holds the look in force, and write() takes it from the top. The first fault is kept beside
 * the runs; readMarkup() returns the runs and markupFault() the fault.
 */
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
    // Keeps a view only, so the text must outlive this object.
    explicit Words(std::string_view text) : left_(text) {}

    bool atEnd() const { return left_.empty(); }
    // When nothing else is left the search gives npos, which must be cut to the size, as
    // remove_prefix may not go past the end.
    void skip(std::string_view any) { left_.remove_prefix(std::min(left_.find_first_not_of(any), left_.size())); }
    // The character that ends the word is left for the next call. Without one, the word is all
    // that remains.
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

// An attribute without = has an empty value, and blanks may stand on both sides of the sign.
std::string readValue(Words& words) {
    words.skip(BLANKS);
    if (!words.take("=")) return {};
    words.skip(BLANKS);
    const char quote = words.take("\"'");
    // Without quotes a value ends at a blank or comma but not at a slash, so href=a/b stays whole.
    if (!quote) return words.until(BLANKS);
    std::string value = words.until({&quote, 1});
    // If the closing quote is missing, the value has already taken the rest of the tag.
    words.take({&quote, 1});
    return value;
}

// What stands between < and >. Attributes are parted by blanks or commas, their values in either quotes or in none.
Tag readTag(std::string_view inside) {
    Words words(inside);
    Tag tag;
    tag.closes = words.take("/");
    tag.name = lowerCase(words.until(" \t\r\n,/"));
    // Each round uses up something: either a name, or the = that readValue() takes when the name
    // is empty. That is what ends the loop.
    for (words.skip(" \t\r\n,/"); !words.atEnd(); words.skip(" \t\r\n,/")) {
        const std::string name = lowerCase(words.until(" \t\r\n,="));
        const std::string value = readValue(words);
        // A repeated attribute keeps its last value.
        if (!name.empty()) tag.attributes[name] = value;
    }
    return tag;
}

// Gives the character in UTF-8, or nothing if the name is unknown or the number is no character.
// Thus "#65" and "#x41" both give "A".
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
    // Zero, the surrogates from D800 to DFFF and all above 10FFFF are not characters that could be
    // written as UTF-8 text.
    const bool isCharacter = code > 0 && code < 0x110000 && (code < 0xD800 || code > 0xDFFF);
    // The number must reach to the end of the name, so "#65z" is refused.
    return error == std::errc() && end == name.data() + name.size() && isCharacter ? toUtf8(static_cast<char32_t>(code))
                                                                                   : "";
}

class Reader {
public:
    // The lowest entry has no tag and holds the given format. close() refuses an empty name, so
    // this entry stays and open_.back() can be used everywhere.
    explicit Reader(const TextFormat& format) : open_{{"", {.text = {}, .format = format}}} {}

    std::vector<TextRun> read(std::string_view html) {
        while (!html.empty()) {
            const std::size_t mark = std::min(html.find_first_of("<&"), html.size());
            write(html.substr(0, mark));
            html.remove_prefix(mark);
            // Both return at least 1, so the text gets shorter in each round.
            if (!html.empty()) html.remove_prefix(html.front() == '<' ? takeTag(html) : takeEntity(html));
        }
        if (open_.size() > 1) blame("<" + open_.back().tag + "> is never closed");
        return std::move(result_);
    }

    std::string fault;  // the first thing that was passed over

private:
    struct Open {
        std::string tag;
        TextRun run;  // without text: how everything inside looks
    };

    void blame(const std::string& what) {
        if (fault.empty()) fault = what;
    }

    void write(std::string_view text) {
        if (text.empty()) return;
        const TextRun& look = open_.back().run;
        // Text of the same look joins the run before it: "a<b></b>c" gives the single run "ac".
        const bool isNew = result_.empty() || result_.back().format != look.format || result_.back().href != look.href;
        if (isNew) result_.push_back(look);
        result_.back().text += toUtf32(text);
    }

    std::size_t takeEntity(std::string_view html) {
        const std::size_t end = html.find(';');
        // The & is at 0, so a name has at most 10 characters, and npos fails the test too.
        // Otherwise the & stands for itself and only that one byte is used up, which leaves "a &
        // b" as it is.
        const std::string character = end < 12 ? readEntity(html.substr(1, end - 1)) : "";
        write(character.empty() ? "&" : character);
        return character.empty() ? 1 : end + 1;
    }

    std::size_t takeTag(std::string_view html) {
        const std::size_t end = html.find('>');
        const char first = html.size() > 1 ? html[1] : ' ';
        // The bit 0x20 makes capitals small, so one range covers both. A < before anything but a
        // letter or slash is plain text, as in "x < 3".
        const bool begins = (first == '/' || (first | 0x20) >= 'a') && (first | 0x20) <= 'z';
        if (!begins || end == html.npos) {
            if (begins) blame("a tag has no >");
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
        if (name.empty() || found == open_.rend()) return blame("</" + name + "> closes nothing");
        // Tags opened inside are closed along with this one: in "<b><i>x</b>y" the y is neither
        // bold nor italic.
        if (found != open_.rbegin()) blame("<" + open_.back().tag + "> is not closed before </" + name + ">");
        // base() points one past the entry found, seen from the front, hence the step back.
        open_.erase(found.base() - 1, open_.end());
        // Written after the entry is gone, so the line break has the look of the surroundings.
        if (name == "p") write("\n");
    }

    void open(Tag tag) {
        TextRun run = open_.back().run;
        // Takes the attribute out of the tag; whatever is left afterwards was not understood and
        // is blamed below.
        const auto given = [&](const char* name) {
            const auto attribute = tag.attributes.extract(name);
            return attribute ? attribute.mapped() : std::string();
        };
        if (tag.name == "b")
            run.format.bold = true;
        else if (tag.name == "i")
            run.format.italic = true;
        else if (tag.name == "u")
            run.format.underline = true;
        else if (tag.name == "a")
            run.href = given("href");
        else if (tag.name == "font")
            readFont(run.format, given("color"), given("face"), given("size"));
        else if (tag.name != "p")
            blame("there is no tag <" + tag.name + ">");
        if (!tag.attributes.empty()) blame("<" + tag.name + "> takes no " + tag.attributes.begin()->first);
        // An unknown tag is pushed too, with the look around it, so that its closing tag finds a
        // partner.
        open_.push_back({tag.name, run});
    }

    void readFont(TextFormat& format, const std::string& colour, const std::string& face, const std::string& size) {
        // An unreadable colour yields the fallback, so two different fallbacks give two answers
        // only then.
        if (!colour.empty() && readColour(colour, BLACK) != readColour(colour, WHITE))
            blame("there is no colour " + colour);
        format.colour = readColour(colour, format.colour);
        if (!face.empty()) format.font = face;
        float height = 0;
        std::from_chars(size.data(), size.data() + size.size(), height);
        // A size that cannot be read leaves height at 0 and so, like one out of range, keeps the
        // size in force.
        if (height >= 1 && height <= 200) format.size = height;
    }

    std::vector<Open> open_;
    std::vector<TextRun> result_;
};

}  // namespace

std::vector<TextRun> readMarkup(std::string_view html, const TextFormat& format) {
    return Reader(format).read(html);
}

std::string markupFault(std::string_view html) {
    Reader reader({});
    reader.read(html);
    return reader.fault;
}

}  // namespace kit
