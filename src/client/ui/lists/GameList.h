#pragma once

#include "controls/GroupedList.h"
#include "controls/List.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

class Label;

// Base of the game's lists: it adds gradients, and a text for an empty list.
template <class Kind>
class GameList : public Kind {
public:
    using Kind::Kind;

    void set_gradients(Ref<ScrollerGradients> gradients) { ScrollerGradients::lay(gradients, *this, _gradients); }
    // The text of a list that has been read and is empty; before it has been read there is no text. The style also
    // counts for later texts.
    void set_emptyText(const std::string& text, const std::string& styleName = {});
    std::string get_emptyText() const;

protected:
    void draw() override;

private:
    void placeEmptyText();

    Ref<ScrollerGradients> _gradients;
    Ref<Label> _emptyText;
};

}  // namespace korvadia
