/*
 * Lets the player choose attack types, strategies and a spell from tiles with a picture, a name
 * and a check mark. A tile only reports its tap; the component that owns it decides which tiles
 * are chosen and raises CHANGE. The spell chooser wraps such a component, matches the chosen id
 * with its list of spells, and shows the description and the cost. The selection is stored in the
 * tiles alone, so it is always read from them.
 */
#include "screens/cities/AttackChoosers.h"

#include <algorithm>

#include "assets/TextureIdDictionary.h"
#include "controls/ItemRenderer.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/ImageWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/movements/MovementsTexturesHelper.h"

namespace korvadia {

AttackType::AttackType(const AttackVariant& offered) : AttackVariant(offered) {
    // The picture that came with the offer is replaced by one derived from the type.
    textureName = MovementsTexturesHelper::getCommandTextureById(type);
}

AttackStrategy::AttackStrategy(const AttackVariant& offered) : AttackVariant(offered) {
    // A type without a texture of its own gets the general fight icon.
    textureName = TextureIdDictionary::knows(type) ? type : "icon_report_fight";
}

class VariantTile : public TapRow {
public:
    explicit VariantTile(const AttackVariant& variant)
        : TapRow(column({.gap = scaled(6), .padding = scaled(8), .across = Align::center})), type(variant.type) {
        set_width(scaledDown(180));
        add<ImageWithBorder>(variant.textureName)->set_squareLength(scaledDown(90));
        _mark = add<AssetLoadedImage>("checkbox-unselected");
        add<Label>(variant.name, "CALIBRI SMALL_TEXT BEIGE_TEXT MULTILINE ALIGN_CENTER")->anchor().percentWidth(100);
    }

    bool get_isChosen() const { return _isChosen; }
    // Changes the flag and the mark together and raises no event, so select can set tiles from
    // code without a CHANGE.
    void set_isChosen(bool isChosen) {
        _isChosen = isChosen;
        _mark->set_textureName(isChosen ? "checkbox-selected" : "checkbox-unselected");
    }

    const std::string type;

private:
    void tapped() override { raise(TRIGGERED, get_data()); }

    bool _isChosen = false;
    AssetLoadedImage* _mark;
};

AttackVariantComponent::AttackVariantComponent(const std::string& title, bool allowsMultiple)
    : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})), _allowsMultiple(allowsMultiple) {
    add<SectionHeading>(title);
    _row = add<LayoutGroup>(flow({.gap = scaled(10), .align = Align::center, .inLine = Align::start}));
}

void AttackVariantComponent::setData(const AttackVariants& variants) {
    // The selection has to be read before the tiles are removed, as it exists nowhere else. It is
    // restored by type: if a and b were chosen and the new tiles are b and c, only b is chosen
    // afterwards.
    const auto chosen = getSelectedItems();
    _tiles.clear();
    _row->removeChildren(true);
    for (const auto& variant : variants) {
        auto* const tile = _tiles.emplace_back(_row->add<VariantTile>(variant));
        tile->on(TRIGGERED, this, [this, tile] { onTapped(*tile); });
    }
    select(chosen);
}

void AttackVariantComponent::onTapped(VariantTile& tapped) {
    // With a single choice, a tap on the chosen tile clears it, and a tap on another one moves the
    // choice there. With several, only the tapped tile changes.
    if (_allowsMultiple || tapped.get_isChosen())
        tapped.set_isChosen(!tapped.get_isChosen());
    else
        select({tapped.type});
    raise(CHANGE);
}

void AttackVariantComponent::select(const std::vector<std::string>& types) {
    // Types without a tile are ignored, and an empty list deselects everything.
    for (auto* const tile : _tiles) tile->set_isChosen(std::ranges::count(types, tile->type));
}

std::vector<std::string> AttackVariantComponent::getSelectedItems() const {
    std::vector<std::string> types;
    // The result follows the order of the tiles, not the order of the taps.
    for (const auto* const tile : _tiles)
        if (tile->get_isChosen()) types.push_back(tile->type);
    return types;
}

std::string AttackVariantComponent::getSelectedItem() const {
    const auto types = getSelectedItems();
    return types.empty() ? "" : types.front();
}

// Spells

PreSelectedSpellsComponent::PreSelectedSpellsComponent()
    : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})),
      _chooser(add<AttackVariantComponent>(_gettext("Cast spells"))),
      _details(add<LayoutGroup>(column({.gap = scaled(10), .across = Align::center}))),
      _description(_details->add<Label>("", "CALIBRI BEIGE_TEXT MULTILINE ALIGN_CENTER")),
      _cost(_details->add<ImageWithText>("favor_small", "0", TextFormatPool::getDefaultText())) {
    _description->anchor().percentWidth(100);
    _cost->set_gap(scaledDown(10));
    _chooser->on(CHANGE, this, [this] {
        updateSpellDescription();
        raise(SPELL_SELECTED_TRIGGERED);
    });
    // Without spells the component hides itself, so it takes no room until some are set.
    set_spells({});
}

void PreSelectedSpellsComponent::set_spells(std::vector<Ref<Power>> spells) {
    // The spells must be stored before the description is updated, as selectedSpell searches them
    // for the id of the chosen tile.
    _spells = std::move(spells);
    AttackVariants variants;
    for (const auto& spell : _spells) variants.push_back({spell->powerType, spell->get_name(), spell->get_textureId()});
    _chooser->setData(variants);
    setShown(*this, !_spells.empty());
    // Setting the tiles raises no CHANGE, so the description has to be updated here. If the
    // selected spell is gone, no tile is chosen and the details disappear.
    updateSpellDescription();
}

void PreSelectedSpellsComponent::select(const std::string& spellId) {
    _chooser->select({spellId});
    updateSpellDescription();
}

void PreSelectedSpellsComponent::set_favors(Favors favors) {
    _favors = std::move(favors);
    updateSpellDescription();
}

Ref<Power> PreSelectedSpellsComponent::selectedSpell() const {
    const std::string id = getPreSelectedSpellId();
    const auto found = std::ranges::find_if(_spells, [&](const auto& spell) { return spell->powerType == id; });
    return found == _spells.end() ? nullptr : *found;
}

bool PreSelectedSpellsComponent::canCastSelectedSpell() const {
    const auto spell = selectedSpell();
    // Favor equal to the cost is enough: a spell for 200 can be cast with 200, but not with 199.
    // Without a selected spell the result is false.
    return spell && _favors.getFavorForGod(spell->godType) >= spell->favor;
}

void PreSelectedSpellsComponent::updateSpellDescription() {
    const auto spell = selectedSpell();
    setShown(*_details, bool(spell));
    if (!spell) return;
    _description->set_markup(spell->get_descriptionText());
    _cost->set_text(std::to_string(spell->favor));
    // The cost turns red if the favor of the spell's god doesn't suffice. As set_favors comes
    // through here too, the colour follows each new amount.
    _cost->set_textFormat(canCastSelectedSpell()
                              ? TextFormatPool::getDefaultText()
                              : TextFormatPool::getDefaultText(TextAlign::left, TextFormatPool::RED));
}

}  // namespace korvadia
