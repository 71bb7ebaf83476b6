#pragma once

#include "controls/TextInput.h"
#include "ui/forms/IFormComponent.h"

namespace korvadia {

// A text field of a form. Its style name chooses a look of the form theme.
class FormStageText : public TextInput, public IFormComponent {
public:
    static constexpr std::string_view TYPE_TEXT = "text";
    static constexpr std::string_view TYPE_TEXT_AUTO_CAPITALIZE_NONE = "none";
    static constexpr std::string_view TYPE_TEXT_AUTO_CAPITALIZE_WORD = "word";
    static constexpr std::string_view TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE = "sentence";
    static constexpr std::string_view TYPE_TEXT_AUTO_CAPITALIZE_ALL = "all";
    static constexpr std::string_view TYPE_EMAIL = "email";
    static constexpr std::string_view TYPE_NUMBER = "number";
    static constexpr std::string_view TYPE_NO_SPECIAL_CHARS = "noSpecialChars";
    static constexpr std::string_view TYPE_PASSWORD = "password";

    explicit FormStageText(std::string styleName = {}, bool isMultiline = false);

    void set_type(std::string_view type);               // which texts and which keyboard
    void set_iconTextureName(const std::string& name);  // before the text

    // These two replace the style's.
    void set_border(std::string textureName) { change(_own.border, std::move(textureName), GROUND); }  // empty: none
    void setBackgroundColor(Color color) { change(_own.color, color, GROUND); }
    void setGroundOfStyle(std::string border, std::optional<Color> color);

    // The caret's place when the field last lost the focus; -1 before that.
    int get_lastFocusCursorPosition() const { return _lastFocusCursorPosition; }
    // inserts at that place, or else at the end; the next code follows behind
    void insertAtCursor(const std::string& code);

    const Ref<DisplayObject>& get_errorSkin() const { return _errorSkin; }
    void set_errorSkin(Ref<DisplayObject> skin) { _errorSkin = std::move(skin); }

    bool isValid() const override;
    void showErrorHighlight() override;
    void hideErrorHighlight() override;
    void reset() override { set_text({}); }
    void dispose() override;

protected:
    void draw() override;

private:
    static constexpr std::string_view GROUND = "ground";
    struct Ground {
        std::optional<std::string> border;
        std::optional<Color> color;
    };
    void refreshGround();

    std::string_view _type = TYPE_TEXT;
    Ground _own, _ofStyle;
    DisplayObject* _icon = nullptr;
    Ref<DisplayObject> _errorSkin;
    int _lastFocusCursorPosition = -1;
    bool _isWrong = false;
};

}  // namespace korvadia
