#include "ui/forms/FormStageText.h"

#include "foundation/texts/StringUtils.h"

namespace korvadia {

FormStageText::FormStageText(std::string styleName, bool isMultiline) : TextInput(std::move(styleName), isMultiline) {}

void FormStageText::set_type(std::string_view type) {
    _type = type;
    if (type == TYPE_TEXT_AUTO_CAPITALIZE_NONE) autoCapitalize = Capitals::none;
    if (type == TYPE_TEXT_AUTO_CAPITALIZE_WORD) autoCapitalize = Capitals::word;
    if (type == TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE) autoCapitalize = Capitals::sentence;
    if (type == TYPE_TEXT_AUTO_CAPITALIZE_ALL) autoCapitalize = Capitals::all;
    if (type == TYPE_EMAIL) softKeyboardType = Keyboard::email;
    if (type == TYPE_NUMBER) {
        softKeyboardType = Keyboard::number;
        set_restrict("0-9");
    }
    if (type == TYPE_NO_SPECIAL_CHARS) set_restrict("A-Za-z0-9");
    if (type == TYPE_PASSWORD) {
        set_displayAsPassword(true);
        autoCorrect = false;
        autoCapitalize = Capitals::none;
    }
}

bool FormStageText::isValid() const {
    if (_type == TYPE_EMAIL && !StringUtils::isEmail(get_text())) return false;
    return !required || !get_text().empty();
}

void FormStageText::draw() {
    TextInput::draw();
    if (_errorSkin) _errorSkin->resize(get_width(), get_height());
}

void FormStageText::showErrorHighlight() {
    if (!_errorSkin) return;
    _errorSkin->set_touchable(false);
    _errorSkin->resize(get_width(), get_height());
    addChild(_errorSkin);
}

void FormStageText::hideErrorHighlight() {
    if (_errorSkin) _errorSkin->removeFromParent();
}

void FormStageText::dispose() {
    if (_errorSkin) _errorSkin->dispose();
    TextInput::dispose();
}

}  // namespace korvadia
