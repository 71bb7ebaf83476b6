#pragma once

#include "controls/Button.h"

namespace korvadia {

// A button that fits its label: first by smaller letters, then by cutting the end.
class ButtonWithLabelCropper : public Button {
public:
    static constexpr const char* DEFAULT_BLUE = "defaultBlueButton";
    static constexpr const char* DEFAULT_RED = "defaultRedButton";
    static constexpr const char* PREMIUM = "premiumButton";
    static constexpr int DEFAULT_MINIMUM_TEXT_SIZE = 18;

    using Button::Button;
    ButtonWithLabelCropper(std::string label, std::string styleName);

    // `get_label` gives the label as shown, which may be cut. A new label is fitted anew.
    void set_label(std::string label) override;
    int get_minimumTextSize() const { return _minimumTextSize; }
    void set_minimumTextSize(int designSize) { change(_minimumTextSize, designSize, STYLES); }
    void setLabelColor(Color color) { change(_labelColor, color, STYLES); }

protected:
    void draw() override;
    void refreshLabelStyles() override;

private:
    void doCropCheck();
    bool fitLabel();

    std::string _originalLabel;
    int _minimumTextSize = DEFAULT_MINIMUM_TEXT_SIZE;
    int _fittedTextSize = 0;
    bool _isCropped = false;
    std::optional<Color> _labelColor;
};

}  // namespace korvadia
