#include "foundation/texts/Gettext.h"

#include "foundation/CtraceHelper.h"
#include "foundation/texts/Sprintf.h"

namespace korvadia {

namespace {

std::string withoutContext(std::string_view text) {
    const auto bar = text.rfind(Gettext::CONTEXT_TAG);
    return std::string(bar == text.npos || text.find('%') < bar ? text : text.substr(bar + 1));
}

}  // namespace

Gettext::Gettext(Catalog catalog) : _catalog(std::move(catalog)), _plural(_catalog.pluralForms) {
    if (!_catalog.strings.empty() && _plural.isDefault())
        CtraceHelper::addTrace("No plural form found in `" + _catalog.pluralForms + "`");
}

std::string Gettext::gettext(std::string_view id) const {
    const auto found = _catalog.strings.find(id);
    return withoutContext(found == _catalog.strings.end() ? id : found->second.front());
}

std::string Gettext::ngettext(std::string_view singular, std::string_view plural, int count) const {
    std::string_view form = count == 1 ? singular : plural;
    if (const auto found = _catalog.strings.find(singular); found != _catalog.strings.end()) {
        const auto index = static_cast<std::size_t>(_plural.indexFor(count));
        if (index < found->second.size()) form = found->second[index];
    }
    return Sprintf::sprintf(withoutContext(form), {count}, true);
}

}  // namespace korvadia
