#include "messages/ViewStates.h"
#include "models/commands/IngameCommandData.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// Shows one command, for screens outside the activities. When the command is over, it leads back to that screen.
class CommandDetailViewHolder : public BaseScreenHolder {
    void preinitialize() override {
        constexpr const char* DETAIL = IngameCommandData::STANDARD_DETAIL_SCREEN;
        _headerTitle = _gettext("Activities");
        addTabbarScreen(DETAIL, _gettext("Command"),
                        NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, DETAIL, ViewStates::ACTIVITIES}));
    }

    // The detail screen may ask twice to be left: when the player calls the troops back, and when the troops have
    // turned. Only the first time counts.
    void onChangeScreen(const std::string& screenId, const Properties& screenProperties) override {
        if (_navigator->hasScreen(screenId)) return BaseScreenHolder::onChangeScreen(screenId, screenProperties);
        if (!std::exchange(_isLeft, true)) onHandleBackbutton();
    }

    bool _isLeft = false;
};

void wireCommandDetailViewHolder(Wiring& wiring) { wiring.holder<CommandDetailViewHolder>(ViewStates::COMMAND_DETAIL); }

}  // namespace korvadia
