#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class TitleWithOrnamentalLine;

// A box with a title. The children stand one under the other.
class BoxContainer : public LayoutGroup {
public:
    BoxContainer();

    void setTitle(std::string text);
    void hideTitle();

    template <class View>
    View* addToContentContainer(Ref<View> view) {
        return _content->add(std::move(view));
    }
    void removeFromContentContainer(DisplayObject* view) { _content->removeChild(view); }

private:
    TitleWithOrnamentalLine* _title;
    LayoutGroup* _content;
};

}  // namespace korvadia
