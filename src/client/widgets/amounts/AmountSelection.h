#pragma once

#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

// A tile that shows how many of something there are, and below how many the player has chosen. A tap raises TRIGGERED,
// which bubbles; the screen then opens its `AmountFooter` for the tile.
class AmountSelection : public Control {
public:
    // Raised after the tile's value, payload or amount has changed, and when the tile is first drawn. Bubbles.
    static constexpr EventId<> SELECTION_VALUE_CHANGED{"AmountSelection.SelectionValueChanged"};
    static constexpr int INPUT_BUTTON_HEIGHT = 68;  // a design size

    explicit AmountSelection(std::string imageTextureId = {});

    int get_value() const { return _value; }
    void set_value(int value) { change(_value, value); }
    const Ref<Counted>& get_payload() const { return _payload; }  // the record for which the tile stands
    void set_payload(Ref<Counted> payload) { change(_payload, std::move(payload)); }
    void set_amountText(std::string text) { change(_amountText, std::move(text)); }  // an empty text changes nothing
    const std::string& get_imageTextureId() const { return _imageTextureId; }
    // an empty id changes nothing
    void set_imageTextureId(std::string id) { change(_imageTextureId, std::move(id), STYLES); }
    void set_title(std::string title) { change(_titleText, std::move(title), STYLES); }
    void set_gap(int designSize) { change(_gap, designSize, STYLES); }
    void set_isEnabled(bool isEnabled) override;

protected:
    void draw() override;

private:
    void refreshLayout();

    int _value = 0, _gap = 5;
    Ref<Counted> _payload;
    std::string _titleText, _imageTextureId, _amountText;

    ImageWithBorder* _image = add<ImageWithBorder>();
    Button* _plate = add<Button>("input-button");
    TextRenderer* _title = add(glowText(TextFormatPool::getDefaultText()));
    Button* _touchArea = add<Button>("invisibleButton");
};

}  // namespace korvadia
