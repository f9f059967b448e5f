#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
class xml_node;
struct xml_node_struct;
}  // namespace pugi

namespace kit {

// One element of a document. Copies share the document.
class Xml {
public:
    Xml() = default;
    static Xml read(std::string_view document);  // the root element; false when the text is no XML
    // Of a file that came with the program. An error names its line, and what is wrong there.
    static Xml readOwn(std::string_view name, std::string_view text);

    explicit operator bool() const { return element_ != nullptr; }
    std::string name() const;
    std::string text() const;                       // all of its text
    std::string attribute(const char* name) const;  // empty when there is none
    int integer(const char* attribute, int otherwise = 0) const;
    float real(const char* attribute, float otherwise = 0) const;
    Xml child(const char* name) const;                       // the first one; false when there is none
    std::vector<Xml> children(const char* name = "") const;  // all elements, or those of one name

private:
    static Xml read(std::string_view document, std::string& fault);
    Xml(std::shared_ptr<const void> document, pugi::xml_node element);

    std::shared_ptr<const void> document_;
    pugi::xml_node_struct* element_ = nullptr;
};

}  // namespace kit
