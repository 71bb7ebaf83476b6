#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A button on a plate. Without a given button there is a standard one.
class FrameWithButton : public LayoutGroup {
public:
    explicit FrameWithButton(Ref<KorvaButton> button = {});

    void set_label(std::string label) { _button->set_label(std::move(label)); }
    // What a tap raises, bubbling.
    template <class... Values>
    void set_customButtonEvent(EventId<Values...> type, std::type_identity_t<std::decay_t<Values>>... data) {
        _button->set_customTriggered(type, std::move(data)...);
    }

private:
    KorvaButton* _button;
};

}  // namespace korvadia
