/*
 * Wraps pugixml so that an element is a pointer plus a share in its document. Each call rebuilds a
 * pugixml node from the pointer; an empty one gives empty texts, defaults and further empty
 * elements, so a chain of `child` calls needs no checks between.
 */
#include "kit/base/Xml.h"

#include <algorithm>
#include <pugixml.hpp>
#include <stdexcept>

namespace kit {

// The bare pointer is valid just as long as the tree, which `document_` keeps alive.
Xml::Xml(std::shared_ptr<const void> document, pugi::xml_node element)
    : document_(std::move(document)), element_(element.internal_object()) {}

Xml Xml::read(std::string_view text) {
    std::string fault;
    return read(text, fault);
}

Xml Xml::readOwn(std::string_view name, std::string_view text) {
    std::string fault;
    if (Xml root = read(text, fault)) return root;
    throw std::runtime_error(std::string(name) + ", " + fault);
}

Xml Xml::read(std::string_view text, std::string& fault) {
    const auto document = std::make_shared<pugi::xml_document>();
    // By default pugixml drops text that is all blanks; the extra flag keeps it. The buffer is
    // copied, so `text` may go afterwards.
    const pugi::xml_parse_result result =
        document->load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata);
    if (result) return Xml(document, document->document_element());
    const auto line = 1 + std::ranges::count(text.substr(0, static_cast<std::size_t>(result.offset)), '\n');
    fault = "line " + std::to_string(line) + ": " + result.description();
    return {};
}

std::string Xml::name() const {
    return pugi::xml_node(element_).name();
}

std::string Xml::text() const {
    std::string text;
    // Joins the element's direct text: with "x<b>y</b>z" inside, the result is "xz".
    for (const pugi::xml_node part : pugi::xml_node(element_).children())
        if (part.type() == pugi::node_pcdata || part.type() == pugi::node_cdata) text += part.value();
    return text;
}

std::string Xml::attribute(const char* name) const {
    return pugi::xml_node(element_).attribute(name).value();
}

int Xml::integer(const char* attribute, int otherwise) const {
    // The default stands in for a missing attribute; one that is there but holds no number gives
    // 0.
    return pugi::xml_node(element_).attribute(attribute).as_int(otherwise);
}

float Xml::real(const char* attribute, float otherwise) const {
    return pugi::xml_node(element_).attribute(attribute).as_float(otherwise);
}

Xml Xml::child(const char* name) const {
    return Xml(document_, pugi::xml_node(element_).child(name));
}

std::vector<Xml> Xml::children(const char* name) const {
    std::vector<Xml> found;
    const std::string_view wanted = name;
    for (const pugi::xml_node child : pugi::xml_node(element_).children())
        if (child.type() == pugi::node_element && (wanted.empty() || wanted == child.name()))
            found.push_back(Xml(document_, child));
    return found;
}

}  // namespace kit
