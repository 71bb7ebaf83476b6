/*
 * Adds to a text input what a form needs: limits by type, a check of the content, an icon, a
 * ground and an error skin. Changes of ground or icon invalidate the field, and draw() then builds
 * the ground, makes room for the icon and lays the error skin on top if the field is marked as
 * wrong.
 */
#include "ui/forms/FormStageText.h"

#include "core/Text.h"
#include "foundation/texts/StringUtils.h"
#include "stage/TouchInput.h"
#include "ui/Kit.h"

namespace korvadia {

FormStageText::FormStageText(std::string styleName, bool isMultiline) : TextInput(std::move(styleName), isMultiline) {
    on(FOCUS_OUT, this, [this] { _lastFocusCursorPosition = get_selectionAnchor(); });
}

void FormStageText::insertAtCursor(const std::string& code) {
    const int length = static_cast<int>(textLength(get_text())), last = _lastFocusCursorPosition;
    // In "hello" with the caret at 2, ":)" gives "he:)llo" and the place moves to 4. A place
    // beyond the end, as after the text was shortened, counts as the end.
    const int at = last < 0 || last > length ? length : last;
    set_text(textPart(get_text(), 0, at) + code + textPart(get_text(), at));
    const int end = at + static_cast<int>(textLength(code));
    if (last >= 0) _lastFocusCursorPosition = end;
    // only after a mouse click the player goes on writing at once
    if (!TouchInput::isMouseInUse()) return;
    selectRange(end, end);
    assignFocus();
}

void FormStageText::set_type(std::string_view type) {
    // Only the view is kept, so the characters must outlive the field, as the TYPE_ constants do.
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
    if (_type == TYPE_EMAIL && !StringUtils::isEmail(trimmed(get_text()))) return false;
    return !required || !get_text().empty();
}

void FormStageText::set_iconTextureName(const std::string& name) {
    if (_icon) _icon->removeFromParent(true);
    _icon = add<AssetLoadedImage>(name);
    invalidate(STYLES);
}

void FormStageText::setGroundOfStyle(std::string border, std::optional<Color> color) {
    _ofStyle = {std::move(border), color};
    invalidate(GROUND);
}

void FormStageText::refreshGround() {
    // Border and colour are chosen separately, so an own colour can go with the style's border. An
    // own border that is empty still replaces the style's and draws none.
    const auto& border = _own.border ? _own.border : _ofStyle.border;
    const auto& color = _own.color ? _own.color : _ofStyle.color;
    if (!border && !color) return;
    auto layers = make<LayoutGroup>(make<AnchorLayout>());
    // Added first, so that it lies beneath the border.
    if (color) layers->add<Quad>(1, 1, *color)->anchor().fill(KorvaDeviceCapabilities::totalScale);
    if (border && !border->empty()) layers->add(ground(*border))->anchor().fill();
    set_background(layers);
}

void FormStageText::draw() {
    if (isInvalid(GROUND)) refreshGround();
    const Insets padding = get_padding();
    // The left padding is worked out from the right one, which stays as it is, so repeated draws
    // give the same result: 15 at the right and an icon 30 wide make 60, which leaves 15 on each
    // side of the icon.
    if (_icon) set_padding({padding.top, padding.right, padding.bottom, 2 * padding.right + _icon->get_width()});
    TextInput::draw();
    if (_icon) _icon->place(padding.right, std::trunc((get_height() - _icon->get_height()) / 2));
    if (_isWrong) showErrorHighlight();  // the skin may have arrived after the field was marked as wrong
}

void FormStageText::showErrorHighlight() {
    _isWrong = true;
    if (!_errorSkin) return;
    // Lets touches through to the field below.
    _errorSkin->set_touchable(false);
    _errorSkin->resize(get_width(), get_height());
    addChild(_errorSkin);
}

void FormStageText::hideErrorHighlight() {
    _isWrong = false;
    if (_errorSkin) _errorSkin->removeFromParent();
}

void FormStageText::dispose() {
    if (_errorSkin) _errorSkin->dispose();
    TextInput::dispose();
}

}  // namespace korvadia
