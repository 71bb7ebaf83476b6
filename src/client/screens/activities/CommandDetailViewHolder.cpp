#include "messages/ViewStates.h"
#include "models/commands/IngameCommandData.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// One command, from a screen outside the activities. When it is over, the way leads back there.
class CommandDetailViewHolder : public BaseScreenHolder {
    void preinitialize() override {
        constexpr const char* DETAIL = IngameCommandData::STANDARD_DETAIL_SCREEN;
        _headerTitle = _gettext("Activities");
        addTabbarScreen(DETAIL, _gettext("Command"),
                        NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, DETAIL, ViewStates::ACTIVITIES}));
    }

    // The detail asks to leave when the player calls the troops back, and again when they have turned.
    void onChangeScreen(const std::string& screenId, const Properties& screenProperties) override {
        if (_navigator->hasScreen(screenId)) return BaseScreenHolder::onChangeScreen(screenId, screenProperties);
        if (!std::exchange(_isLeft, true)) onHandleBackbutton();
    }

    bool _isLeft = false;
};

void wireCommandDetailViewHolder(Wiring& wiring) { wiring.holder<CommandDetailViewHolder>(ViewStates::COMMAND_DETAIL); }

}  // namespace korvadia
