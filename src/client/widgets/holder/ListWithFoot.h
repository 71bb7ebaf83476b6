#pragma once

#include "widgets/holder/ListScreen.h"
#include "widgets/holder/ScreenWithFoot.h"

namespace korvadia {

// A list above a part that does not scroll with it.
template <class Foot, class Base = BaseScreen, class ListView = BaseList>
class ListWithFoot : public ListScreen<ScreenWithFoot<Foot, Base>, ListView> {
protected:
    using ListScreen<ScreenWithFoot<Foot, Base>, ListView>::ListScreen;
};

}  // namespace korvadia
