/*
 * Keeps the one active catalogue and looks up texts in it.
 */
#include "foundation/texts/Underscore.h"

#include "core/Complaint.h"
#include "foundation/texts/Gettext.h"

namespace korvadia {

namespace {

Gettext& activeCatalog() {
    // Created on first use and empty until init() replaces it.
    static Gettext active{{}};
    return active;
}

std::string ours(std::string text) {
    // A critic sees the text before values are put in its places.
    if (Critic::current) Critic::current->textIsOurs(text);
    return text;
}

}  // namespace

std::string _gettext(std::string_view id) { return ours(activeCatalog().gettext(id)); }

std::string _ngettext(std::string_view singular, std::string_view plural, int count) {
    return ours(activeCatalog().ngettext(singular, plural, count));
}

void Underscore::init(Catalog catalog) { activeCatalog() = Gettext(std::move(catalog)); }

}  // namespace korvadia
