#pragma once

#include "foundation/Wiring.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// A holder with one screen: the one that has a row for the holder's id. The screen sets the title.
class SingleScreenHolder : public BaseScreenHolder {
public:
    template <class View, class MediatorClass>
    static void enter(Wiring& wiring, std::string_view viewstateId, std::string_view screenId) {
        wiring.holder<SingleScreenHolder>(viewstateId);
        wiring.holderScreen<View, MediatorClass>(viewstateId, screenId);
    }

private:
    void preinitialize() override {
        for (const auto& row : ScreenTable::current().get_rows())
            if (row.key.kind == ScreenRow::HOLDER_SCREEN && row.key.owner == _navVO->viewstateId)
                addScreenWithoutTabbarButton(row.key.id);
    }
};

}  // namespace korvadia
