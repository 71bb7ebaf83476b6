/*
 * Declares the base screen for player profiles and the mediator template that goes with it. The
 * mediator turns the screen's events into navigation and passes on profile data only if it belongs
 * to the player named by `get_playerId`. A subclass supplies that id and its own request, and may
 * extend `showProfile`.
 */
#pragma once

#include "models/links/ViewstateNavigator.h"
#include "models/player/PlayerProfileModel.h"
#include "ui/WidgetTools.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// Forward declarations are enough here, because the header uses these types only through pointers.
class LinkItem;
class ProfileImage;
struct SectionHeading;

// Base of the profiles of the player and of other players: a column that begins with name and image. Each subclass adds
// the other parts in its own order.
class ProfileScreen : public BaseSingleScreen {
public:
    static constexpr EventId<int> SWITCH_TO_RANKING{"PlayerProfileEventMap.SWITCH_TO_RANKING"};
    static constexpr EventId<int> SWITCH_TO_ALLIANCE_PROFILE{"PlayerProfileEventMap.SWITCH_TO_ALLIANCE_PROFILE"};

protected:
    ProfileScreen();

    void addText();
    void addRank();
    void addAllianceAndCities(std::string withoutAlliance);
    LinkItem* addLink(LayoutGroup& parts, const char* icon, Markup description, Callable<> onTap);
    void refreshData() override;

    // Set by `refreshData` and null before the first profile.
    Ref<PlayerProfileData> _profile;
    LayoutGroup* _parts;
    // This and the other pointers that start as null are set by the `add...` methods, and
    // `refreshData` uses them without a check.
    Label* _text = nullptr;
    LayoutGroup* _towns = nullptr;  // the list below the title "Cities"

private:
    std::string _withoutAlliance;
    Label* _name;
    ProfileImage* _image;
    LinkItem *_rank = nullptr, *_alliance = nullptr;
    SectionHeading* _townsTitle = nullptr;
};

// `_view` comes from a base that depends on `View`, so it has to be reached through `this->`.
template <class View>
class ProfileMediator : public TargetMediator<View> {
public:
    void onRegister() override {
        this->_view->on(ProfileScreen::SWITCH_TO_RANKING, this,
                        [this](int rank) { _navigator->openRankingScreen("PlayerRankingScreen", rank); });
        this->_view->on(ProfileScreen::SWITCH_TO_ALLIANCE_PROFILE, this,
                        [this](int id) { _navigator->openAllianceProfileScreen(id); });
        _signals->add(PlayerProfileSignalMap::ON_PROFILE_DATA, this, [this](const Ref<PlayerProfileData>& profile) {
            // The signals are shared, so a profile read for another player can arrive here too and
            // is left out.
            if (profile->playerId == get_playerId()) showProfile(profile);
        });
        _signals->add(PlayerProfileSignalMap::ON_PROFILE_ADDITION, this, [this](const Ref<PlayerProfileData>& profile) {
            // Goes straight to the view and not through `showProfile`, because an override of that
            // may request additions, which would then be requested again and again.
            if (profile->playerId == get_playerId()) this->_view->set_data(profile);
        });
        // Called last, so that the handlers are in place for whatever the base registration sets
        // off.
        TargetMediator<View>::onRegister();
    }

protected:
    virtual int get_playerId() const = 0;
    virtual void showProfile(const Ref<PlayerProfileData>& profile) { this->show(profile); }
    void onActiveTownChanged() override {}  // the active town doesn't matter here

    Inject<PlayerProfileModel> _profiles;
    Inject<PlayerProfileSignalMap> _signals;
    Inject<ViewstateNavigator> _navigator;
};

}  // namespace korvadia
