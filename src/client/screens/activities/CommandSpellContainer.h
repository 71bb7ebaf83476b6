#pragma once

#include "ui/Kit.h"

namespace korvadia {

struct Favors;
struct Power;

// A spell that a command carries, or one on offer for it.
class CommandSpellContainer : public LayoutGroup {
public:
    static constexpr EventId<Ref<Power>> CAST{"CastSpellOnTroopMovement"};  // bubbles

    // With the player's favor given, the spell is on offer, with its cost and a button.
    explicit CommandSpellContainer(Ref<Power> power, const Favors* favors = nullptr);
    explicit CommandSpellContainer(const std::string& unknownPowerId);

    void set_favors(const Favors& favors);  // for a spell on offer
    void addLine();

private:
    CommandSpellContainer(const std::string& textureId, const std::string& name);
    void addOffer(Ref<Power> power);

    LayoutGroup *_head, *_titles;
    Ref<Power> _offered;
    Button* _cast = nullptr;
};

}  // namespace korvadia
