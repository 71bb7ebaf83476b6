/*
 * Shows an advisor's picture at the right and a call to activate him with a few features at the
 * left. set_advisorData() can be called again for another advisor; it also stores the type that a
 * tap then sends along with the event.
 */
#include "widgets/promotion/BluePromotionBanner.h"

#include "ui/captions/IconWithText.h"

namespace korvadia {

namespace {

constexpr int HEIGHT = 136;

// A type that is not listed gives an empty title.
std::string callToActivate(std::string_view advisorType) {
    if (advisorType == DataAdvisor::TYPE_CURATOR) return _gettext("Male|Activate the Administrator");
    if (advisorType == DataAdvisor::TYPE_TRADER) return _gettext("Male|Activate the Merchant");
    if (advisorType == DataAdvisor::TYPE_PRIEST) return _gettext("Female|Activate the High Priestess");
    if (advisorType == DataAdvisor::TYPE_COMMANDER) return _gettext("Male|Activate the Commander");
    if (advisorType == DataAdvisor::TYPE_CAPTAIN) return _gettext("Male|Activate the Captain");
    return {};
}

}  // namespace

BluePromotionBanner::BluePromotionBanner() : LayoutGroup(make<AnchorLayout>()) {
    set_height(scaled(HEIGHT));
    _background->anchor().fill();
    // Scales the picture to the banner's height and keeps its proportions, so the height must be
    // set before. A picture of 300 by 200 becomes 204 wide at a height of 136. The size is fixed
    // here, from the picture with which the member was created.
    _picture->resize(std::round(_picture->get_width() * get_height() / _picture->get_height()), get_height());
    _picture->anchor().right(0).top(0);
    _texts->anchor().left(scaled(20)).right(scaled(10), _picture).top(0).bottom(0);
    on(TOUCH, this, &BluePromotionBanner::onTouch);
}

void BluePromotionBanner::set_advisorData(const StaticAdvisorData& advisor) {
    _advisorType = advisor.advisorType;
    _picture->set_textureName("promotion_banner_" + _advisorType);
    _title->set_text(callToActivate(_advisorType));
    _features->removeChildren(true);
    for (const AdvisorFeatureVo& feature : advisor.features) {
        // With five features the first three are shown, in the order of the data.
        if (_features->numChildren() == MAX_FEATURE_ITEM_COUNT) break;
        auto* item = _features->add<IconWithText>("CALIBRI WHITE_TEXT SMALL_TEXT BLACK_GLOW MEDIUM_GLOW MULTILINE");
        item->set_iconTextureName(feature.get_iconTexture());
        item->set_iconSize(scaled(28));
        item->set_text(feature.get_bannerDescription());
    }
}

void BluePromotionBanner::onTouch(const Touches& touches) {
    if (_tap.follow(touches)) raise(PROMOTION_BANNER_TOUCHED, _advisorType);
}

}  // namespace korvadia
