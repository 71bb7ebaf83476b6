#pragma once

#include "controls/Control.h"

namespace korvadia {

class KorvaTextFieldTextRenderer;
class Scale3Image;

// A title with an ornament under it. Its own style tokens go on to the text; its owner gives it a width.
class TitleWithOrnamentalLine : public Control {
public:
    using Control::Control;

    void set_text(std::string text) { change(_text, std::move(text), DATA); }
    void set_topPadding(int padding) { change(_topPadding, padding, SIZE); }
    void set_gap(int gap) { change(_gap, gap, SIZE); }
    void set_isOrnamentPointingUp(bool isUp) { change(_isOrnamentPointingUp, isUp, SIZE); }

protected:
    void initialize() override;
    void draw() override;
    virtual void refreshData();
    virtual void refreshLayout();

    KorvaTextFieldTextRenderer* _textRenderer = nullptr;
    Scale3Image* _ornamentalLine = nullptr;

private:
    std::string _text;
    int _topPadding = 0, _gap = 0;
    bool _isOrnamentPointingUp = false;
};

// A paper panel with ornaments above and below.
class DialogBackground : public Control {
protected:
    void initialize() override;
    void draw() override;

private:
    DisplayObject* _background = nullptr;
    DisplayObject* _backgroundFrame = nullptr;
    DisplayObject* _ornamentTop = nullptr;
    DisplayObject* _ornamentBottom = nullptr;
};

}  // namespace korvadia
