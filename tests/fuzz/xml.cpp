/*
 * Parses arbitrary bytes as XML and copies the attributes a texture atlas would need, so that
 * their characters are really read.
 */
#include <cstdint>
#include <string>

#include "core/Xml.h"

using namespace korvadia;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        const auto root = Xml::parse({reinterpret_cast<const char*>(data), size});
        std::string read(root.attribute("imagePath"));
        for (const auto& child : root.children("SubTexture")) read += child.attribute("name");
    } catch (const XmlError&) {
    }
    return 0;
}
