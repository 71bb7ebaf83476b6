#pragma once

#include <optional>

#include "ui/Kit.h"

namespace korvadia {

struct Power;

// A spell that a command carries, or one on offer for it.
class CommandSpellContainer : public LayoutGroup {
public:
    static constexpr EventId<Ref<Power>> CAST{"CastSpellOnTroopMovement"};  // bubbles

    // With the favor that the player has of its god, it shows its cost and a button.
    explicit CommandSpellContainer(Ref<Power> power, std::optional<int> favor = {});
    explicit CommandSpellContainer(const std::string& unknownPowerId);

    void addLine();

private:
    CommandSpellContainer(const std::string& textureId, const std::string& name);
    void addOffer(Ref<Power> power, int favor);

    LayoutGroup *_head, *_titles;
};

}  // namespace korvadia
