/*
 * Parses text with pugixml into a counted document; each Xml pairs a reference to that document
 * with a pointer to one of its nodes.
 */
#include "core/Xml.h"

#include <pugixml.hpp>
#include <string>

namespace korvadia {

namespace {

struct XmlDocument : Counted {
    pugi::xml_document parsed;
};

}  // namespace

Xml Xml::parse(std::string_view text) {
    auto document = make<XmlDocument>();
    // load_buffer works on a copy, so the caller's text may end after this call.
    const auto result =
        document->parsed.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    const auto root = document->parsed.document_element();
    if (!result || !root) throw XmlError("The text is not XML: " + std::string(result.description()));
    return {document, root.internal_object()};
}

std::string_view Xml::attribute(std::string_view name) const {
    // Compares views, as pugixml's lookup by name wants a zero-terminated string.
    for (const auto attribute : pugi::xml_node(_element).attributes())
        if (attribute.name() == name) return attribute.value();
    return {};
}

std::vector<Xml> Xml::children(std::string_view name) const {
    std::vector<Xml> children;
    // Direct children only, in document order.
    for (const auto child : pugi::xml_node(_element).children())
        if (child.name() == name) children.push_back({_document, child.internal_object()});
    return children;
}

}  // namespace korvadia
