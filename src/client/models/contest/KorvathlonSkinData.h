#pragma once

#include <string>
#include <string_view>

#include "core/Inject.h"

namespace korvadia {

class HappeningModel;

// How one run of the contest is dressed: its own words, and pictures that begin with its id. What it says in every
// dress stands where it is shown. Texts are English, marked by _id.
struct KorvathlonSkinData {
    static const KorvathlonSkinData* find(std::string_view id);  // none: the game doesn't know it

    std::string getTexture(std::string_view what) const { return std::string(id) + "_" + std::string(what); }
    std::string getWelcomeBannerTexture() const { return getTexture("banner"); }
    std::string getInfoPageImage(int pageNumber) const { return getTexture("info_" + std::to_string(pageNumber)); }
    std::string getDisciplineImage(std::string_view disciplineId) const;  // empty: there is none
    std::string disciplineName(std::string_view disciplineId) const;

    std::string_view id;
    std::string_view eventName;
    std::string_view welcomeScreen;  // with places for the player's name, the event's, and the market's web site
    std::string_view endScreen;      // with a place for the market's web site
    std::string_view disciplines[4];
};

// Knows the skin of the contest that runs, or else of the one that ran last.
class KorvathlonSkinDataFactory {
public:
    const KorvathlonSkinData* find() const;  // none: there was no contest, or one in a skin that the game doesn't know
    const KorvathlonSkinData& get_skinData() const;  // for a screen, which is always dressed

private:
    Inject<HappeningModel> _happenings;
};

}  // namespace korvadia
