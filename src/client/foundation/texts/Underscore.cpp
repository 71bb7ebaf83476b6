#include "foundation/texts/Underscore.h"

#include "foundation/texts/Gettext.h"

namespace korvadia {

namespace {

Gettext& activeCatalog() {
    static Gettext active{{}};
    return active;
}

}  // namespace

std::string _gettext(std::string_view id) { return activeCatalog().gettext(id); }

std::string _ngettext(std::string_view singular, std::string_view plural, int count) {
    return activeCatalog().ngettext(singular, plural, count);
}

void Underscore::init(Catalog catalog) { activeCatalog() = Gettext(std::move(catalog)); }

}  // namespace korvadia
