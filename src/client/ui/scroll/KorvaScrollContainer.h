#pragma once

#include "controls/ScrollContainer.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

// A scroll area whose gradients show where there is more.
class KorvaScrollContainer : public ScrollContainer {
public:
    using ScrollContainer::ScrollContainer;

    void set_gradients(Ref<ScrollerGradients> gradients) { ScrollerGradients::lay(gradients, *this, _gradients); }

private:
    Ref<ScrollerGradients> _gradients;
};

}  // namespace korvadia
