#pragma once

#include "models/cities/AttackData.h"
#include "models/gods/God.h"
#include "models/gods/Power.h"
#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
class VariantTile;

// The variants that the server offers, with their pictures.
struct AttackType : AttackVariant {
    explicit AttackType(const AttackVariant& offered);
};
struct AttackStrategy : AttackVariant {
    explicit AttackStrategy(const AttackVariant& offered);
};

// Named pictures below a title. A tap chooses one, a second one takes that back; both raise CHANGE.
class AttackVariantComponent : public LayoutGroup {
public:
    explicit AttackVariantComponent(const std::string& title, bool allowsMultiple = false);

    void setData(const AttackVariants& variants);        // those that were chosen stay so
    void select(const std::vector<std::string>& types);  // and no others
    std::vector<std::string> getSelectedItems() const;   // their types
    std::string getSelectedItem() const;                 // empty: none

private:
    void onTapped(VariantTile& tapped);

    const bool _allowsMultiple;
    LayoutGroup* _row;
    std::vector<VariantTile*> _tiles;
};

// A spell that goes with an attack. Without any to offer it takes no room.
class PreSelectedSpellsComponent : public LayoutGroup {
public:
    static constexpr EventId<> SPELL_SELECTED_TRIGGERED{"SPELL_SELECTED_TRIGGERED"};

    PreSelectedSpellsComponent();

    void set_spells(std::vector<Ref<Power>> spells);  // the choice stays if it is among them
    void set_favors(Favors favors);

    bool hasSelectedSpell() const { return !getPreSelectedSpellId().empty(); }
    bool canCastSelectedSpell() const;
    std::string getPreSelectedSpellId() const { return _chooser->getSelectedItem(); }
    void select(const std::string& spellId);  // empty: none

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
