#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace kit {

// A regular expression in ECMAScript's notation over UTF-8.
class Pattern {
public:
    static std::optional<Pattern> read(std::string_view expression);  // none when it is faulty

    bool matches(std::string_view text) const;                                 // anywhere in it
    std::string replaceAll(std::string_view text, std::string_view by) const;  // `by` as it stands

private:
    struct Code;
    explicit Pattern(std::shared_ptr<const Code> code) : code_(std::move(code)) {}
    std::shared_ptr<const Code> code_;
};

}  // namespace kit
