/*
 * Fills the two sides of a card for one day of gifts. Each call of show empties both sides and
 * builds them again from the gift's options, looking up picture, title and explanation in a fixed
 * table. Active options become buttons on the front, the others plain rows, and the back collects
 * the explanations. A tap leaves the card as a bubbling event with the option and the place of its
 * icon.
 */
#include "screens/gifts/GiftCard.h"

#include <algorithm>

#include "widgets/powers/PowerIcon.h"

namespace korvadia {

namespace {

struct Kind {
    std::string_view type;
    const char* picture;
    std::string_view title, explanation;  // the title has a placeholder for the gift's amount
};
// The texts are only marked for translation here and are translated when they are used, because
// the table is a compile-time constant. If an option has a powerReward, its title and icon come
// from there and not from this table.
constexpr Kind KINDS[]{
    {GiftOption::RESOURCE, "instant_resources", _id("%1s of each"),
     _id("Wood, stone and silver go into the warehouse of your active city.")},
    {GiftOption::FAVOR, "instant_favor", _id("%1s favor"), _id("Favor comes from the god of your active city.")},
    {GiftOption::GOLD, "instant_gold", _id("%1s gold"), _id("Gold is yours in every city.")},
    {GiftOption::MYSTERY, "gift_mystery_box", _id("Mystery box"),
     _id("The mystery box holds a surprise. Use it at once, or keep it in your inventory.")},
    {GiftOption::POWER, "", "", _id("What was in the box can be used at once, or kept in your inventory.")},
    {GiftOption::BONUS, "dailybonus_icon", _id("An item for your extended inventory"),
     _id("The bonus is an item. You find it in your extended inventory.")},
};

// Returns null for a type that the table doesn't know. The caller has to test for that, as the
// helpers below take a reference.
const Kind* kindOf(const GiftOption& option) {
    const auto* const found = std::ranges::find(KINDS, option.optionType, &Kind::type);
    return found == std::end(KINDS) ? nullptr : found;
}

Ref<Control> iconOf(const GiftOption& option, const Kind& kind) {
    const auto icon = make<PowerIcon>();
    if (option.powerReward)
        icon->set_powerData(option.powerReward);
    else
        icon->add<AssetLoadedImage>(kind.picture)->resize(scaled(90), scaled(90));
    return icon;
}

std::string titleOf(const GiftOption& option, const Kind& kind) {
    // For gold with an amount of 50, the title becomes "50 gold" in the player's language.
    return option.powerReward ? option.powerReward->get_name() : _gettext(kind.title, option.optionValue);
}

}  // namespace

class GiftCard::Side : public LayoutGroup {
public:
    explicit Side(bool isBack) : LayoutGroup(make<AnchorLayout>()), _isBack(isBack) {
        if (_isBack) set_background(make<AssetLoadedImage>("gift_card_back"));
        // Only the back gets its background here; the front's depends on the day and is set by
        // GiftCard::show.
        _parts->anchor().sides(scaled(44)).centerY();
        addTurnButton(*this, "BUTTON_INFO");
        _tick->anchor().top(scaled(48)).left(scaled(48));
        _tick->set_visible(false);
    }

    void begin(const std::string& title) {
        // Empties only the column of parts. The turn button and the tick are children of the side
        // itself and survive, so show can be called repeatedly.
        _parts->removeChildren(true);
        addText(title, "TRAJAN HEADER_TEXT ALIGN_CENTER");
    }

    void addChoice(const Ref<GiftOption>& option, const Kind& kind, bool isBoxOpen) {
        auto* const button =
            _parts->add<KorvaButton>(titleOf(*option, kind), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        const auto icon = iconOf(*option, kind);
        button->set_name(option->optionType);
        button->set_icon(icon);
        button->set_align(Align::start);
        button->set_wordWrap(true);
        button->set_isEnabled(!option->get_isDisabled());
        // The icon's position is worked out at the moment of the tap, because the button has no
        // final place yet while it is being built and the card can be swiped. The lambda holds
        // references to option and icon for that.
        button->on(TRIGGERED, this, [this, option, icon] { bubble(OPTION_SELECTED, option, icon->toStage({})); });
        // Two reasons can disable an option: an open box, or a missing god in the case of favor.
        // With the box still closed only the god remains, so isBoxOpen is enough to choose the
        // text.
        if (option->get_isDisabled())
            _parts->add<Label>(isBoxOpen ? _gettext("The box is open") : _gettext("No god in this city"),
                               "MULTILINE ALIGN_CENTER RED_TEXT");
    }

    void addPromise(const GiftOption& option, const Kind& kind, double alpha) {
        auto* const line = _parts->add<LayoutGroup>(row({.gap = scaled(16), .across = Align::center}));
        line->addChild(iconOf(option, kind));
        line->add<Label>(titleOf(option, kind), "MULTILINE")->anchor().percentWidth(100);
        line->set_alpha(alpha);
    }

    void addText(std::string text, const std::string& letters = "MULTILINE ALIGN_CENTER") {
        _parts->add<Label>(std::move(text), _isBack ? letters + " BEIGE_TEXT" : letters);
    }

    void set_isTicked(bool isTicked) { _tick->set_visible(isTicked); }

private:
    const bool _isBack;
    AssetLoadedImage* const _tick = add<AssetLoadedImage>("toast_notifications_check");
    LayoutGroup* const _parts =
        add<LayoutGroup>(column({.gap = scaled(10), .padding = scaled(10), .across = Align::stretch}));
};

GiftCard::GiftCard() {
    const auto front = make<Side>(false), back = make<Side>(true);
    // The plain pointers give access to Side's own methods later. They rely on the card keeping
    // the contents it is handed in the next lines.
    _frontSide = front.get(), _backSide = back.get();
    set_frontContent(front);
    set_backContent(back);
    set_horizontalPadding(20);
    set_bottomPadding(60);
}

void GiftCard::show(const Gift& gift, Day day, bool isBoxOpen) {
    _frontSide->set_background(make<AssetLoadedScale9Image>(day == Day::today ? "bg_current_day" : "gift_card_frame"));
    for (Side* side : {_frontSide, _backSide}) side->begin(gift.day);
    for (const auto& option : gift.options) {
        const Kind* const kind = kindOf(*option);
        // An option of unknown type is left out on both sides, so the back never explains
        // something the front doesn't show.
        if (!kind) continue;
        if (option->get_isActive())
            _frontSide->addChoice(option, *kind, isBoxOpen);
        else
            _frontSide->addPromise(*option, *kind, day == Day::coming ? 0.7 : 1);
        _backSide->addText(_gettext(kind->explanation));
    }
    _frontSide->set_isTicked(day == Day::over);
}

}  // namespace korvadia
