#pragma once

#include "controls/Control.h"

namespace korvadia {

class AssetLoadedScale3Image;
class Label;

// A title with an ornament below. The text takes the title's style tokens; the owner sets the width.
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

    Label* _textRenderer = nullptr;
    AssetLoadedScale3Image* _ornamentalLine = nullptr;
    int _gap = 0;
    double _textInset = 0;  // at both sides

private:
    std::string _text;
    int _topPadding = 0;
    bool _isOrnamentPointingUp = false;
};

}  // namespace korvadia
