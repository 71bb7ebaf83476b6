/*
 * Declares a control that gathers data through setters and leaves the visible work to draw(). Its
 * children are created by the member initializers, so the object is complete without a constructor
 * of its own.
 */
#pragma once

#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/StaticHeroData.h"
#include "ui/Kit.h"

namespace korvadia {

class InjuryOverlay;

// A hero's portrait with his level, category and wound; or an empty slot. It follows the hero's record by itself.
class HeroFrame : public Control {
public:
    static constexpr int TEXT_OFFSET = 7, ICON_OFFSET = 12;  // design sizes

    void set_playerHeroData(Ref<PlayerHeroData> hero) { change(_hero, std::move(hero)); }
    void set_isClosedSlot(bool isClosed) { change(_isClosedSlot, isClosed); }

    void set_heroMetaData(Ref<HeroesMetaModelData> metaData) { change(_metaData, std::move(metaData)); }
    // Stored without asking for a redraw. Set the kinds before the first time, as HeroViewMediator
    // does: that first time triggers the redraw which uses them.
    void set_staticHeroData(StaticHeroes heroes) { _staticHeroes = std::move(heroes); }
    void set_currentServerTimeMillis(double now);

    // An empty slot has the id 0.
    int get_heroId() const { return _hero ? _hero->id : 0; }
    std::string get_frameIconTextureId() const;

protected:
    void draw() override;

private:
    void showHero();
    void showInjury(bool isInjured);
    void placeMarks();

    Ref<PlayerHeroData> _hero;
    Ref<HeroesMetaModelData> _metaData;
    StaticHeroes _staticHeroes;
    double _now = NOT_SET;
    bool _isClosedSlot = false;

    // Members are initialized in the order of declaration, and each add() puts its part above the
    // earlier ones. Moving a line here changes what covers what.
    AssetLoadedImage* _picture = add<AssetLoadedImage>("hero_frame_blank");
    // Null while no wound is shown.
    InjuryOverlay* _injury = nullptr;
    Quad* _band = add<Quad>(1, 1, 0x000000);
    AssetLoadedImage* _frame = add<AssetLoadedImage>("hero_frame_locked");
    Label* _level = add<Label>("", "YELLOW_TEXT");
    AssetLoadedImage* _badge = add<AssetLoadedImage>("icon-bg");
    AssetLoadedImage* _category = add<AssetLoadedImage>("icon_scroll");
};

}  // namespace korvadia
