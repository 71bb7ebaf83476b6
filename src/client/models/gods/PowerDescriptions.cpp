/*
 * Turns a power's record and configuration into finished texts, a texture id and granted
 * resources. Each value goes through valueOf, which prefers the configuration to the defaults.
 * filled replaces the placeholders by way of textOf, and amounts are multiplied by the level in
 * wholeAmount, for texts and resources alike.
 */
#include "models/gods/PowerDescriptions.h"

#include <algorithm>

#include "assets/TextureIdDictionary.h"
#include "models/units/DataUnits.h"

namespace korvadia {

std::string PowerDescriptions::get_textureId() const {
    const std::string id = _record["id"].text();
    return TextureIdDictionary::knows(id) ? id : "unknown";
}

bool PowerDescriptions::get_isUnitTypePower() const { return DataUnits::isValidUnitId(get_subType()); }

// Each named resource gets the full amount, not a share: wood and iron with amount 100 at level 3
// give 300 of both and no stone.
Ref<ResourcesVo> PowerDescriptions::get_resourcesElement() const {
    const auto named = valueOf("resources").items();
    const auto amountOf = [&](std::string_view resource) {
        const bool isNamed = std::ranges::any_of(named, [&](Json name) { return name.text() == resource; });
        return isNamed ? boundedInt(wholeAmount()) : 0;
    };
    auto granted = make<ResourcesVo>(amountOf(Resource::WOOD), amountOf(Resource::STONE), amountOf(Resource::IRON));
    granted->favor = amountOf("favor");
    return granted;
}

Json PowerDescriptions::valueOf(std::string_view key) const {
    return _configuration.view().has(key) ? _configuration[key] : get_metaDefaults()[key];
}

// Level 0 counts as 1, so an amount of 50 stays 50. The product is a double, since it could
// overflow an int.
double PowerDescriptions::wholeAmount() const { return double(get_amount()) * std::max(1, cf ? cf : get_level()); }

std::string PowerDescriptions::textOf(std::string_view key) const {
    const Json value = valueOf(key);
    if (value && key == "amount") return toText(wholeAmount());
    // An object holds its figure under "battlepoints". A text that is a unit's id becomes that
    // unit's name.
    const std::string text = (value.isObject() ? value["battlepoints"] : value).text();
    return DataUnits::isValidUnitId(text) ? DataUnits::getName(text) : text;
}

std::string PowerDescriptions::filled(std::string_view field) const {
    std::string text = _record[field].text();
    for (auto from = text.find('{'); from != text.npos; from = text.find('{', from)) {
        const auto to = text.find('}', from);
        // An opening brace without a closing one ends the search, and the rest stays as written.
        if (to == text.npos) break;
        const std::string value = textOf(text.substr(from + 1, to - from - 1));
        text.replace(from, to - from + 1, value);
        // Going on behind the inserted value keeps braces within it from being filled in turn,
        // which might never end.
        from += value.size();
    }
    return text;
}

}  // namespace korvadia
