/*
 * Declares a button whose look is a list of tokens, whose tap can carry an event of the owner's
 * choice, and whose icons can follow a second state. The event is stored with its values behind a
 * small abstract type, so the class itself needs no template parameters. The icon names are kept
 * in pairs, one for the up state and one for the down state.
 */
#pragma once

#include <memory>
#include <tuple>

#include "ui/buttons/ButtonWithLabelCropper.h"

namespace korvadia {

// The game's button. Its look is put together from the tokens of its style name: a background, a border, an icon and
// its place, the colour of its letters.
//     auto* buy = add<KorvaButton>(_gettext("Buy"), KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
class KorvaButton : public ButtonWithLabelCropper {
public:
    // Design sizes.
    static constexpr int BIG_WIDTH = 345;
    static constexpr int DEFAULT_WIDTH = 255;
    static constexpr int FIT_DIALOG_WIDTH = 235;
    static constexpr int MEDIUM_WIDTH = 200;
    static constexpr int SHORT_WIDTH = 170;
    static constexpr int BIG_HEIGHT = 72;

    static constexpr const char* STYLE_NAME_LIST_BLUE_STANDARD_BUTTON =
        "BACKGROUND_BLUE BORDER_GOLD_THIN TEXT_COLOR_YELLOW";
    static constexpr const char* STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON =
        "BACKGROUND_VIOLET BORDER_GOLD_THIN TEXT_COLOR_YELLOW";
    static constexpr const char* STYLE_NAME_LIST_RED_STANDARD_BUTTON =
        "BACKGROUND_RED BORDER_GOLD_THIN TEXT_COLOR_YELLOW";
    // Differs from the standard positive blue look only in its broad border.
    static constexpr const char* STYLE_NAME_LIST_BROAD_BORDERED_POSITIVE_BLUE_BUTTON =
        "BACKGROUND_POSITIVE_BLUE BORDER_GOLD_BROAD TEXT_COLOR_YELLOW";
    static constexpr const char* STYLE_NAME_LIST_POSITIVE_BLUE_STANDARD_BUTTON =
        "BACKGROUND_POSITIVE_BLUE BORDER_GOLD_THIN TEXT_COLOR_YELLOW";
    static constexpr const char* STYLE_NAME_LIST_HEADER_GOLD_BUTTON =
        "BACKGROUND_GOLD BORDER_GOLD_THIN ICON_HEADER_GOLD ICON_POSITION_LEFT SYMBOL_PLUS TEXT_HEADER_RESOURCE";
    static constexpr const char* STYLE_NAME_LIST_SCREEN_GOLD_BUTTON =
        "BACKGROUND_GOLD BORDER_GOLD_THIN ICON_GOLD ICON_POSITION_RIGHT TEXT_COLOR_WHITE";
    // Shares background, border, icon and letters with the header's gold button, but puts the icon
    // on the right, has no plus and takes the reduced padding.
    static constexpr const char* STYLE_NAME_LIST_INVENTORY_GOLD_BUTTON =
        "BACKGROUND_GOLD BORDER_GOLD_THIN ICON_HEADER_GOLD ICON_POSITION_RIGHT TEXT_HEADER_RESOURCE REDUCED_PADDING";
    static constexpr const char* STYLE_NAME_LIST_INSTANT_BUY_FREE_BUTTON =
        "BACKGROUND_GREEN BORDER_GOLD_THIN ICON_POSITION_RIGHT";
    static constexpr const char* STYLE_NAME_LIST_PREMIUM_BUTTON_ORNAMENTAL =
        "BACKGROUND_GOLD BORDER_WHITE_ORNAMENT ICON_GOLD ICON_POSITION_RIGHT TEXT_COLOR_WHITE";
    static constexpr const char* STYLE_NAME_LIST_BUTTON_ORNAMENTAL =
        "BACKGROUND_GOLD BORDER_WHITE_ORNAMENT TEXT_COLOR_WHITE";
    static constexpr const char* STYLE_NAME_LIST_BUTTON_WORLD_SELECTION = "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLAY";
    static constexpr const char* STYLE_NAME_LIST_PURPLE_BUTTON = "BACKGROUND_PURPLE BORDER_GOLD_THIN TEXT_COLOR_YELLOW";

    using ButtonWithLabelCropper::ButtonWithLabelCropper;

    // Replaces TRIGGERED by this event, which bubbles; whoever still listens to TRIGGERED makes a tap throw.
    template <class... Values>
    void set_customTriggered(EventId<Values...> type, std::type_identity_t<std::decay_t<Values>>... data) {
        // Keeps the types of the values, which the button can't name once this call is over. The
        // values are not deduced from the arguments but follow from the event, so a plain nullptr
        // converts to the pointer type the event asks for.
        struct Custom : CustomTrigger {
            Custom(EventId<Values...> type, std::decay_t<Values>... data)
                : CustomTrigger(type.name), data(std::move(data)...) {}
            void bubble(EventSource& from) override {
                // Passes the stored values without moving them out, so that every further tap
                // sends the same ones.
                std::apply([&](auto&... values) { from.bubble(EventId<Values...>{type}, values...); }, data);
            }
            std::tuple<std::decay_t<Values>...> data;
        };
        // A second call replaces the former event and its values.
        _customTriggered = std::make_unique<Custom>(type, std::move(data)...);
    }

    // In this state the button shows the icons of the tokens SECONDARY_STATE_….
    bool get_isInSecondaryState() const { return _isInSecondaryState; }
    void set_isInSecondaryState(bool isSecondary);
    // Only stores the name; an icon already on show takes it at the next change of state.
    void set_secondaryIconTextureName(std::string name) { _iconNames.secondary = std::move(name); }
    void set_secondaryDownIconTextureName(std::string name) { _downIconNames.secondary = std::move(name); }

    int index = 0;  // for the owner's use

protected:
    void trigger() override;

private:
    // Hides the value types of the event, so that one pointer can hold any of them. The destructor
    // is virtual because the object is deleted through this type.
    struct CustomTrigger {
        explicit CustomTrigger(std::string_view type) : type(type) {}
        virtual ~CustomTrigger() = default;
        virtual void bubble(EventSource& from) = 0;
        // A view, not a copy: the characters of the event's name must live as long as the button.
        std::string_view type;
    };
    // The owner sets secondary, while showIcon() fills primary from the icon on show. An empty
    // name leaves the icon alone.
    struct IconNames {
        std::string primary, secondary;
    };
    void showIcon(ButtonState state, IconNames& names);

    // Null means that a tap raises the usual TRIGGERED.
    std::unique_ptr<CustomTrigger> _customTriggered;
    IconNames _iconNames, _downIconNames;
    bool _isInSecondaryState = false;
};

}  // namespace korvadia
