#pragma once

#include "models/cities/AttackData.h"
#include "models/gods/God.h"
#include "models/gods/Power.h"
#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
class VariantTile;

// An attack type that the server offers, with its picture.
struct AttackType : AttackVariant {
    explicit AttackType(const AttackVariant& offered);
};
struct AttackStrategy : AttackVariant {
    explicit AttackStrategy(const AttackVariant& offered);
};

// Pictures with names, below a title. A tap selects a picture, a second tap deselects it; both raise CHANGE.
class AttackVariantComponent : public LayoutGroup {
public:
    explicit AttackVariantComponent(const std::string& title, bool allowsMultiple = false);

    void setData(const AttackVariants& variants);        // keeps the selection
    void select(const std::vector<std::string>& types);  // selects these types and deselects all others
    std::vector<std::string> getSelectedItems() const;   // the types of the selected pictures
    std::string getSelectedItem() const;                 // empty: nothing is selected

private:
    void onTapped(VariantTile& tapped);

    const bool _allowsMultiple;
    LayoutGroup* _row;
    std::vector<VariantTile*> _tiles;
};

// The choice of a spell that goes with an attack. It takes no room if there is no spell to offer.
class PreSelectedSpellsComponent : public LayoutGroup {
public:
    static constexpr EventId<> SPELL_SELECTED_TRIGGERED{"SPELL_SELECTED_TRIGGERED"};

    PreSelectedSpellsComponent();

    void set_spells(std::vector<Ref<Power>> spells);  // keeps the selected spell if it is still on offer
    void set_favors(Favors favors);

    bool hasSelectedSpell() const { return !getPreSelectedSpellId().empty(); }
    bool canCastSelectedSpell() const;
    std::string getPreSelectedSpellId() const { return _chooser->getSelectedItem(); }
    void select(const std::string& spellId);  // empty: deselects

private:
    Ref<Power> selectedSpell() const;
    void updateSpellDescription();

    std::vector<Ref<Power>> _spells;
    Favors _favors;
    AttackVariantComponent* _chooser;
    LayoutGroup* _details;
    Label* _description;
    ImageWithText* _cost;
};

}  // namespace korvadia
