#pragma once

#include "controls/GroupedList.h"
#include "controls/List.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

class Label;

// What both kinds of the game's lists have: gradients, and words where there is nothing to list.
template <class Kind>
class GameList : public Kind {
public:
    using Kind::Kind;

    void set_gradients(Ref<ScrollerGradients> gradients) { ScrollerGradients::lay(gradients, *this, _gradients); }
    // Stands there while the list has items, but none; before they have come there is nothing. A style holds for later
    // texts, too.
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
