/*
 * Builds a card for one advisor, with the offer on the front and the features on the back.
 * AdvisorCard creates both sides and passes the same record to each in show. The front keeps that
 * record and sends it, or its type, along with its bubbling events, so a listener learns which
 * advisor is meant without asking the card. show has to run before the front can be used, as the
 * front has no record until then.
 */
#include "screens/premium/AdvisorCard.h"

#include "foundation/dates/DateUtils.h"
#include "models/premium/PremiumModel.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

namespace {

constexpr int CARDS_RIM = 36;

// Picks one of three texts. The trial is tested first, so it is offered even without a store
// price: with a duration of 14 and a cost of 100, the text ends in "after that 14 days for 100
// gold".
std::string offerOf(const AdvisorData& advisor) {
    const auto daysText = [](int days) { return _ngettext("%s day", "%s days", days); };
    if (advisor.isFreeTrial)  // an automatic extension costs gold even where the store sells the advisors
        return _gettext("%1s for nothing, after that %2s for %3s gold", daysText(PremiumModel::FREE_TRIAL_DURATION),
                        daysText(advisor.duration), advisor.cost);
    if (!advisor.isForSale()) return _gettext("In-app purchases not available.");
    return _gettext("%1s for %2s", daysText(advisor.duration), advisor.price);
}

}  // namespace

// Base of both sides of the card, with a round button in the corner that turns it.
class AdvisorCardSide : public LayoutGroup {
public:
    explicit AdvisorCardSide(std::string turnButton) : LayoutGroup(make<AnchorLayout>()) {
        set_background(make<AssetLoadedScale9Image>("gift_card_frame"));
        _parts->set_layout(column({.gap = scaled(12), .along = Align::center, .across = Align::stretch}));
        _parts->anchor().fill(scaled(CARDS_RIM));
        RevolvableCard::addTurnButton(*this, std::move(turnButton));
    }

protected:
    // Initialised before the constructor's body runs, so the body and the derived sides can
    // already use it. Both sides put their content in here, which lets long texts scroll.
    KorvaScrollContainer* const _parts = add<KorvaScrollContainer>();
};

class AdvisorFrontSide : public AdvisorCardSide {
public:
    explicit AdvisorFrontSide(std::string catchPhrase) : AdvisorCardSide("BUTTON_INFO") {
        auto* const person = _parts->add<LayoutGroup>(row({.gap = scaled(30), .across = Align::center}));
        _picture = person->add<AssetLoadedImage>("");
        auto* const words = person->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
        words->anchor().percentWidth(100);
        words->add<Label>(std::move(catchPhrase), "MULTILINE ALIGN_CENTER BROWN_TEXT LARGE_TEXT");
        _state = words->add<Label>("", "MULTILINE ALIGN_CENTER");

        _offer = _parts->add<Label>("", "MULTILINE ALIGN_CENTER BOLD");
        _button = _parts->add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BUTTON_ORNAMENTAL);
        _button->set_name("extend");
        _button->set_height(scaled(KorvaButton::BIG_HEIGHT));
        // Reads _advisor when the tap comes, not when the button is built, so listeners get the
        // record of the latest show.
        _button->on(TRIGGERED, this, [this] { bubble(AdvisorCard::EXTEND_BUTTON_TRIGGERED, _advisor); });
        _extendsItself = _parts->add<CheckboxWithDescription>(_gettext("Extend automatically"));
        _extendsItself->set_height(scaled(54));
        _extendsItself->on(CheckboxWithDescription::CHECKBOX_SELECTION_CHANGED, this,
                           [this] { bubble(AdvisorCard::CHECKBOX_TRIGGERED, _advisor->advisorType); });
    }

    // Called again at each refresh: the widgets stay, and only their contents change.
    void show(const Ref<AdvisorData>& advisor) {
        _advisor = advisor;
        _picture->set_textureName("image_advisor_" + advisor->advisorType + "_big");
        _picture->resize(scaled(234), scaled(288));
        _state->set_text(advisor->activated
                             ? _gettext("Serves you until: %1s", DateUtils::getColloquialDate(advisor->endTime))
                             : _gettext("Not in your service"));
        _offer->set_text(offerOf(*advisor));
        // The first match wins, so the order counts. An advisor that is for sale, active and has a
        // free trial shows "Free trial", not "Extend".
        _button->set_label(!advisor->isForSale()  ? _gettext("Retry")
                           : advisor->isFreeTrial ? _gettext("Free trial")
                           : advisor->activated   ? _gettext("Extend")
                                                  : _gettext("button|Activate"));
        _button->set_isEnabled(advisor->isOrderable);
        // Set from the record each time, so the tick returns to what the settings hold, whatever
        // the player's tap did to it.
        _extendsItself->set_isCheckboxSelected(advisor->autoextend);
    }

private:
    Ref<AdvisorData> _advisor;
    AssetLoadedImage* _picture;
    Label *_state, *_offer;
    KorvaButton* _button;
    CheckboxWithDescription* _extendsItself;
};

class AdvisorBackSide : public AdvisorCardSide {
public:
    AdvisorBackSide() : AdvisorCardSide("BUTTON_REVOLVE") {}

    void show(const AdvisorData& advisor) {
        // The number of features differs between advisors, so the lines are built anew. Without
        // this step they would pile up with each refresh.
        _parts->removeChildren(true);
        _parts->add<Label>(advisor.description, "MULTILINE ALIGN_CENTER");
        for (const AdvisorFeatureVo& feature : advisor.features) {
            auto* const line = _parts->add<LayoutGroup>(row({.gap = scaled(14), .across = Align::center}));
            line->add<AssetLoadedImage>(feature.get_iconTexture())->resize(scaled(56), scaled(56));
            // The amount stands before the text: "+20%" and "wood" become "+20% wood". The label
            // takes the width of the line so that long texts can wrap.
            line->add<Label>(feature.amt + " " + feature.longDescription, "MULTILINE BOLD")->anchor().percentWidth(100);
        }
    }
};

AdvisorCard::AdvisorCard(std::string catchPhrase) {
    const auto front = make<AdvisorFrontSide>(std::move(catchPhrase));
    const auto back = make<AdvisorBackSide>();
    // These plain pointers own nothing. The local references keep both sides alive until the card
    // has taken them as its contents, and the pointers are good for as long as it holds them.
    _frontSide = front.get(), _backSide = back.get();
    set_frontContent(front);
    set_backContent(back);
    set_horizontalPadding(20);
    set_bottomPadding(60);
}

void AdvisorCard::show(const Ref<AdvisorData>& advisor) {
    // The front gets the reference because it keeps the record for its events. The back only reads
    // the record during the call.
    _frontSide->show(advisor);
    _backSide->show(*advisor);
}

}  // namespace korvadia
