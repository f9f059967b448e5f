// Searches and replaces with PCRE2, set to behave like ECMAScript. An expression is compiled once
// into a Code, which copies of the Pattern share and the last one frees. The width must be defined
// before pcre2.h is included, as it selects the 8-bit functions.
#define PCRE2_CODE_UNIT_WIDTH 8
#include "kit/base/Pattern.h"

#include <pcre2.h>

namespace kit {
namespace {

// Among these: an empty class [] is allowed, a reference to a group that took no part matches
// nothing instead of failing, $ does not match before a final line break, and broken UTF-8 in the
// text is no error.
constexpr std::uint32_t ECMASCRIPT = PCRE2_UTF | PCRE2_ALT_BSUX | PCRE2_MATCH_UNSET_BACKREF | PCRE2_ALLOW_EMPTY_CLASS |
                                     PCRE2_DOLLAR_ENDONLY | PCRE2_MATCH_INVALID_UTF;

PCRE2_SPTR unitsOf(std::string_view text) {
    return reinterpret_cast<PCRE2_SPTR>(text.data());
}

}  // namespace

struct Pattern::Code {
    pcre2_code* code;
    pcre2_match_data* match;

    explicit Code(pcre2_code* compiled)
        : code(compiled), match(pcre2_match_data_create_from_pattern(compiled, nullptr)) {}
    Code(const Code&) = delete;
    ~Code() {
        pcre2_match_data_free(match);
        pcre2_code_free(code);
    }

    // The place of the next match from `start` on; begin = end = npos when there is none.
    std::pair<std::size_t, std::size_t> find(std::string_view text, std::size_t start) const {
        // Negative results are errors as well as "no match"; both count as not found.
        if (pcre2_match(code, unitsOf(text), text.size(), start, 0, match, nullptr) < 1)
            return {std::string_view::npos, std::string_view::npos};
        const PCRE2_SIZE* place = pcre2_get_ovector_pointer(match);
        return {place[0], place[1]};
    }
};

std::optional<Pattern> Pattern::read(std::string_view expression) {
    int error = 0;
    PCRE2_SIZE place = 0;
    pcre2_code* code = pcre2_compile(unitsOf(expression), expression.size(), ECMASCRIPT, &error, &place, nullptr);
    if (!code) return std::nullopt;
    // Only for speed: where it fails, pcre2_match() interprets the expression, so the result is
    // not needed.
    pcre2_jit_compile(code, PCRE2_JIT_COMPLETE);
    return Pattern(std::make_shared<const Code>(code));
}

bool Pattern::matches(std::string_view text) const {
    return code_->find(text, 0).first != std::string_view::npos;
}

std::string Pattern::replaceAll(std::string_view text, std::string_view by) const {
    std::string result;
    std::size_t kept = 0;
    // `kept` is where uncopied text begins, `from` where the search goes on. They part after an
    // empty match, which steps over one whole UTF-8 character: x* replaced by - turns abc into
    // -a-b-c-.
    for (std::size_t from = 0; from <= text.size();) {
        const auto [begin, end] = code_->find(text, from);
        if (begin == std::string_view::npos) break;
        result.append(text, kept, begin - kept).append(by);
        kept = end;
        from = end > begin ? end : end + 1;  // an empty match must not stand still
        while (from < text.size() && (text[from] & 0xC0) == 0x80) ++from;
    }
    return kept <= text.size() ? result.append(text, kept) : result;
}

}  // namespace kit
