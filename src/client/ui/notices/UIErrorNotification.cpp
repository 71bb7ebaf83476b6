/*
 * Adds buttons to the notification, one for each entry of the button data, and reports the target
 * of the tapped one. New data only marks the buttons as outdated; they are rebuilt in the next
 * draw.
 */
#include "ui/notices/UIErrorNotification.h"

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/buttons/KorvaButton.h"

namespace korvadia {

void UIErrorNotification::set_buttonData(std::vector<ErrorNotificationButtonData> data) {
    _buttonData = std::move(data);
    invalidate(INVALIDATION_FLAG_BUTTON_DATA);
}

void UIErrorNotification::refreshButtons() {
    _buttonHolder->removeChildren(true);
    for (auto& data : _buttonData) {
        auto* const button = _buttonHolder->add<KorvaButton>(textOf(data.labelKey, data.isTextTranslated),
                                                             KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_minWidth(scaled(KorvaButton::MEDIUM_WIDTH));
        // The distance from the start of the vector is the entry's position, 2 for the third
        // button. This needs `data` to be a reference, not a copy.
        button->index = static_cast<int>(&data - _buttonData.data());
        button->on(TRIGGERED, this, &UIErrorNotification::onButtonTriggered);
    }
}

void UIErrorNotification::onButtonTriggered(Ref<Counted>, Event& event) {
    // `at` throws if the index does not fit the present data.
    const auto& data = _buttonData.at(static_cast<KorvaButton&>(*event.current).index);
    onErrorButtonClicked.dispatch(data.target);
}

}  // namespace korvadia
