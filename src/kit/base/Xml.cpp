#include "kit/base/Xml.h"

#include <pugixml.hpp>

namespace kit {

struct Xml::Document {
    pugi::xml_document document;
};

namespace {

pugi::xml_node node(void* element) {
    return pugi::xml_node(static_cast<pugi::xml_node_struct*>(element));
}

}  // namespace

Xml Xml::read(std::string_view document) {
    auto holder = std::make_shared<Document>();
    if (!holder->document.load_buffer(document.data(), document.size(), pugi::parse_default | pugi::parse_ws_pcdata))
        return {};
    Xml root;
    root.element_ = holder->document.document_element().internal_object();
    root.document_ = std::move(holder);
    return root;
}

Xml::operator bool() const {
    return element_ != nullptr;
}

std::string Xml::name() const {
    return node(element_).name();
}

std::string Xml::text() const {
    std::string text;
    for (const pugi::xml_node part : node(element_).children())
        if (part.type() == pugi::node_pcdata || part.type() == pugi::node_cdata) text += part.value();
    return text;
}

std::string Xml::attribute(const char* name) const {
    return node(element_).attribute(name).value();
}

int Xml::integer(const char* attribute, int otherwise) const {
    return node(element_).attribute(attribute).as_int(otherwise);
}

float Xml::real(const char* attribute, float otherwise) const {
    return node(element_).attribute(attribute).as_float(otherwise);
}

Xml Xml::child(const char* name) const {
    Xml found;
    found.element_ = node(element_).child(name).internal_object();
    found.document_ = document_;
    return found;
}

std::vector<Xml> Xml::children(const char* name) const {
    std::vector<Xml> found;
    const std::string_view wanted = name;
    for (const pugi::xml_node child : node(element_).children()) {
        if (child.type() != pugi::node_element || (!wanted.empty() && wanted != child.name())) continue;
        Xml& element = found.emplace_back();
        element.element_ = child.internal_object();
        element.document_ = document_;
    }
    return found;
}

}  // namespace kit
