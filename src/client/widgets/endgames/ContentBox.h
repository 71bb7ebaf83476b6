#pragma once

#include "widgets/boxes/BoxContainer.h"

namespace korvadia {

// A block of an end game's page, plain or with a background. Without a title it shows only its content.
class ContentBox : public BoxContainer {
public:
    explicit ContentBox(bool isFramed = false) {
        if (!isFramed) set_background({});
        hideTitle();
    }
};

}  // namespace korvadia
