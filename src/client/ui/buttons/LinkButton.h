#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A link in a text, shown as a small button at one end of its room. A tap raises TRIGGERED.
class LinkButton : public LayoutGroup {
public:
    static constexpr const char* LEFT_ALIGNED = "LEFT_ALIGNED";
    static constexpr const char* RIGHT_ALIGNED = "RIGHT_ALIGNED";

    explicit LinkButton(std::string styleName = {});

    std::string get_label() const { return _button->get_label(); }
    void set_label(std::string label) { _button->set_label(std::move(label)); }

    std::string url;

protected:
    void initialize() override;
    void draw() override;

private:
    void onTriggered() { raise(TRIGGERED, nullptr); }

    ButtonWithLabelCropper* _button = add<ButtonWithLabelCropper>("link-button");
};

}  // namespace korvadia
