#pragma once

#include "ui/text/Label.h"

namespace korvadia {

// A text of one line, which is cropped to its room.
class CroppedLabel : public Label {
public:
    using Label::Label;

protected:
    void draw() override;

private:
    std::string _wholeText, _shownText;
};

}  // namespace korvadia
