#pragma once

#include "ui/text/Label.h"

namespace korvadia {

// A text of one line that ends where its room ends.
class CroppedLabel : public Label {
public:
    using Label::Label;

protected:
    void draw() override;

private:
    std::string _wholeText, _shownText;
};

}  // namespace korvadia
