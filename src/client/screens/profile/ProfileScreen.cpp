/*
 * Builds the column shared by the profile screens and fills it from the profile data. The
 * constructor makes the name and the image, and the `add...` methods append further parts in the
 * order in which a subclass calls them. `refreshData` then writes the profile into all these
 * parts, so a subclass has to call `addText`, `addRank` and `addAllianceAndCities` before the
 * first profile comes in. The column stays hidden until then.
 */
#include "screens/profile/ProfileScreen.h"

#include <algorithm>

#include "ui/WidgetTools.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/links/LinkItem.h"

namespace korvadia {

// A player's image, which can have any size. It is cut to the size of the default picture.
class ProfileImage : public ImageWithBorder {
public:
    ProfileImage() : ImageWithBorder(DUMMY_PROFILE_IMAGE_TEXTURE_NAME) { set_touchable(false); }

    // Sets both the texture id and the texture each time, so that changing between a player's own
    // image and the default picture leaves nothing of the other.
    void set_image(const Ref<Texture>& image) {
        set_imageTextureId(image ? "" : DUMMY_PROFILE_IMAGE_TEXTURE_NAME);
        set_imageTexture(image ? fitted(*image) : nullptr);
    }

private:
    static constexpr const char* DUMMY_PROFILE_IMAGE_TEXTURE_NAME = "main_menue_profile_button";

    static Ref<Texture> fitted(const Texture& image) {
        const Rect room = make<AssetLoadedImage>(DUMMY_PROFILE_IMAGE_TEXTURE_NAME)->localBounds();
        // The larger ratio makes the image cover the whole room, and what sticks out is cut off
        // evenly on both sides. For a room of 100 x 100 and an image of 400 x 200 the ratios are
        // 0.25 and 0.5. With 0.5 the part is 200 x 200, starts at x = 100, y = 0 and is then sized
        // to 100 x 100.
        const double scale = std::max(room.width / image.get_width(), room.height / image.get_height());
        const double width = room.width / scale, height = room.height / scale;
        return image.part({(image.get_width() - width) / 2, (image.get_height() - height) / 2, width, height})
            ->sized(room.width, room.height);
    }
};

ProfileScreen::ProfileScreen() {
    _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
    _parts = _contentContainer->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
    // Hidden while there is no profile, as the links' handlers read `_profile` without a check.
    _parts->set_visible(false);
    _name = _parts->add<Label>("", "TRAJAN YELLOW_TEXT HEADER_TEXT ALIGN_CENTER MULTILINE");
    _image = addCentred<ProfileImage>(*_parts);
}

void ProfileScreen::addText() { _text = _parts->add<Label>("", "BEIGE_TEXT ALIGN_CENTER MULTILINE"); }

void ProfileScreen::addRank() {
    _parts->add<AssetLoadedScale3Image>("subscreen_h_line");
    _rank = addLink(*_parts, "icon-alliance-rank", _gettext("Player rank"),
                    {this, [this] { raise(SWITCH_TO_RANKING, _profile->playerRank); }});
    _rank->set_name("rank");
}

void ProfileScreen::addAllianceAndCities(std::string withoutAlliance) {
    // Kept for `refreshData`, which needs it whenever a profile has no alliance.
    _withoutAlliance = std::move(withoutAlliance);
    _parts->add<SectionHeading>(_gettext("Alliance"));
    _alliance = addLink(*_parts, "city_info_alliance", {},
                        {this, [this] { raise(SWITCH_TO_ALLIANCE_PROFILE, _profile->allianceId); }});
    _alliance->set_name("alliance");
    // The title gets its text in `refreshData`, since it contains the number of towns.
    _townsTitle = _parts->add<SectionHeading>();
    _towns = _parts->add<LayoutGroup>(column({.across = Align::stretch}));
}

LinkItem* ProfileScreen::addLink(LayoutGroup& parts, const char* icon, Markup description, Callable<> onTap) {
    auto* const link = parts.add<LinkItem>();
    link->set_iconTextureId(icon);
    link->set_descText(std::move(description));
    link->set_firstGap(scaled(12));
    link->set_secondGap(scaled(12));
    link->set_hasLine(false);
    link->on(TRIGGERED, this, [onTap] { onTap(); });
    return link;
}

void ProfileScreen::refreshData() {
    _profile = _data.object<PlayerProfileData>();
    // Without a profile the parts keep their last state, and subclasses have to test `_profile`
    // themselves after this call.
    if (!_profile) return;
    _parts->set_visible(true);
    _name->set_text(_profile->playerName);
    _image->set_image(_profile->profileImageTexture);
    _text->set_text(_profile->profileText);
    _rank->set_valueText(
        _ngettext("%1s (%s point)", "%1s (%s points)", _profile->playerRankPoints, _profile->playerRank));
    const bool hasAlliance = !_profile->allianceName.empty();
    _alliance->set_descText(hasAlliance ? _gettext("Alliance name") : _withoutAlliance);
    _alliance->set_valueText(_profile->allianceName);
    // Without an alliance there is no profile to open, so the link is disabled and shows the text
    // given by the subclass.
    _alliance->set_isEnabled(hasAlliance);
    _townsTitle->set_text(_gettext("Cities (%1s)", _profile->get_cityCount()));
}

}  // namespace korvadia
