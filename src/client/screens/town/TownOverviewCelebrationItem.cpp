/*
 * Shows one picture of the people for a running celebration, at a fixed spot for its type, and
 * stays empty for a type without a spot.
 */
#include "screens/town/TownOverviewCelebrationItem.h"

#include "models/agora/Celebrations.h"
#include "ui/Kit.h"

namespace korvadia {

TownOverviewCelebrationItem::TownOverviewCelebrationItem(const Celebration& celebration) {
    constexpr double SIZE = 0.7;  // makes the figures as tall as the town's other people
    constexpr struct {
        std::string_view type;
        Point feet;
    } PLACES[] = {{Celebration::PARTY, {915, 570}},
                  {Celebration::OLYMPIC_GAMES, {1098, 442}},
                  {Celebration::TRIUMPH, {990, 622}},
                  {Celebration::THEATER, {640, 252}}};

    for (const auto& [type, feet] : PLACES) {
        if (type != celebration.celebrationType) continue;
        auto* const people = add<AssetLoadedImage>("celebration_" + celebration.celebrationType);
        // Resizing comes before placing: the new size sets the corner, so that the bottom middle
        // of the picture lands on the feet point.
        people->resize(people->get_width() * SIZE, people->get_height() * SIZE);
        place(scaled(feet.x) - people->get_width() / 2, scaled(feet.y) - people->get_height());
    }
}

}  // namespace korvadia
