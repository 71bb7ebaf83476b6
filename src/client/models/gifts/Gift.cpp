/*
 * Builds the ladder of daily gifts from the server's days, and converts a chosen option into
 * resources.
 */
#include "models/gifts/Gift.h"

#include "models/town/ResourcesVo.h"

namespace korvadia {

Ref<ResourcesVo> GiftOption::returnAsResource() const {
    // An option of 300 resources gives 300 of each of the three kinds; one of 20 favor gives 0, 0,
    // 0 and 20 favor.
    const int each = optionType == RESOURCE ? optionValue : 0;
    auto resources = make<ResourcesVo>(each, each, each);
    if (optionType == FAVOR) resources->favor = optionValue;
    return resources;
}

std::vector<Ref<Gift>> Gift::parseLadder(Json days, bool hasMysteryBox) {
    std::vector<Ref<Gift>> ladder;
    for (const Json day : days.items()) {
        Gift& gift = *ladder.emplace_back(make<Gift>());
        gift.day = day["title"].text();
        if (day.has("bonus")) {
            gift.options = {make<GiftOption>(GiftOption::BONUS)};
            continue;
        }
        gift.options = {make<GiftOption>(GiftOption::RESOURCE, day["resources"].integer()),
                        make<GiftOption>(GiftOption::FAVOR, day["favor"].integer())};
        // The box goes last, so resources and favor keep positions 0 and 1 with or without it.
        if (hasMysteryBox) gift.options.push_back(make<GiftOption>(GiftOption::MYSTERY));
    }
    return ladder;
}

}  // namespace korvadia
