#pragma once

#include <string>
#include <string_view>

#include "core/Inject.h"

namespace korvadia {

class HappeningModel;

// The skin of one run of the contest: its texts, and its pictures, whose names begin with the skin's id. Texts that are
// the same in all skins stand in the screens. The texts are English, marked by _id.
struct KorvathlonSkinData {
    static const KorvathlonSkinData* find(std::string_view id);  // null if the game doesn't know the skin

    std::string getTexture(std::string_view what) const { return std::string(id) + "_" + std::string(what); }
    std::string getWelcomeBannerTexture() const { return getTexture("banner"); }
    std::string getInfoPageImage(int pageNumber) const { return getTexture("info_" + std::to_string(pageNumber)); }
    std::string getDisciplineImage(std::string_view disciplineId) const;  // empty if there is no such discipline
    std::string disciplineName(std::string_view disciplineId) const;

    std::string_view id;
    std::string_view eventName;
    // has placeholders for the player's name, the event's name and the market's web site
    std::string_view welcomeScreen;
    std::string_view endScreen;  // has a placeholder for the market's web site
    std::string_view disciplines[4];
};

// Finds the skin of the contest that runs now, or else of the last one.
class KorvathlonSkinDataFactory {
public:
    const KorvathlonSkinData* find() const;  // null if there was no contest, or the game doesn't know its skin
    // for screens, which always need a skin: without a known one, the first
    const KorvathlonSkinData& get_skinData() const;

private:
    Inject<HappeningModel> _happenings;
};

}  // namespace korvadia
