#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace korvadia {

// The texts of one language: each message id with its forms.
struct Catalog {
    std::map<std::string, std::vector<std::string>, std::less<>> strings;
    std::string pluralForms;
};

// Reads GNU's MO files, of either byte order.
struct MOParser {
    static Catalog parse(std::string_view bytes);  // throws if the bytes are no catalogue
};

}  // namespace korvadia
