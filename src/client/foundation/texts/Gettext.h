#pragma once

#include <string>
#include <string_view>

#include "foundation/texts/MOParser.h"
#include "foundation/texts/PluralForms.h"

namespace korvadia {

// Looks texts up in a catalogue. An id may begin with a context, which is never shown: "days|d" without a translation
// is "d".
class Gettext {
public:
    static constexpr char CONTEXT_TAG = '|';

    explicit Gettext(Catalog catalog);

    std::string gettext(std::string_view id) const;
    // Fills in the count for every "%s".
    std::string ngettext(std::string_view singular, std::string_view plural, int count) const;

private:
    Catalog _catalog;
    PluralForms _plural;
};

}  // namespace korvadia
