#pragma once

#include <stdexcept>
#include <string_view>
#include <vector>

#include "core/Ref.h"

namespace pugi {
struct xml_node_struct;
}

namespace korvadia {

struct XmlError : std::runtime_error {
    using runtime_error::runtime_error;
};

// An element of a document. The document and the texts that it gave out live as long as one of its elements is kept.
class Xml {
public:
    static Xml parse(std::string_view text);  // gives the root element

    std::string_view attribute(std::string_view name) const;  // empty when missing
    std::vector<Xml> children(std::string_view name) const;

private:
    Xml(Ref<Counted> document, pugi::xml_node_struct* element) : _document(std::move(document)), _element(element) {}
    Ref<Counted> _document;
    pugi::xml_node_struct* _element;
};

}  // namespace korvadia
