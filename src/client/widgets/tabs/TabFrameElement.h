#pragma once

#include "ui/Kit.h"
#include "ui/tabs/TabFrameContent.h"

namespace korvadia {

// One tab of a `DualTabFrame`: the titles of both tabs, the content on a picture, and a button. The content's view gets
// its record as the property "data".
class TabFrameElement : public LayoutGroup {
public:
    // Both bubble.
    static constexpr EventId<> TAB_TRIGGERED{"tabTriggeredEvent"};        // the other title was tapped
    static constexpr EventId<const Value&> TAB_BUTTON{"tabButtonEvent"};  // with the content's record

    TabFrameElement() : LayoutGroup(column({.gap = scaled(10), .across = Align::center})) {}

    void set_data(Ref<TabFrameContent> content);  // null: an empty tab
    void set_enableButton(bool isEnabled) { change(_isButtonEnabled, isEnabled, STATE); }

protected:
    void draw() override;

private:
    void addTitles();
    void addContent();
    void addButton();

    Ref<TabFrameContent> _content;
    KorvaButton* _button = nullptr;
    bool _isButtonEnabled = true;
};

}  // namespace korvadia
