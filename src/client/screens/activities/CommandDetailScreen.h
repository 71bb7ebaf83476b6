#pragma once

#include "models/commands/IngameCommandData.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/links/LinkHeader.h"

namespace korvadia {

class ArrowHeader;
class ConstructionTime;
class UnitSelectionContainer;

// Base of the detail screens of a movement and of a siege: a column of `_parts`, which is hidden until its command is
// known.
class CommandDetailScreen : public BaseDetailScreen, public IHeartbeatClient {
public:
    CommandDetailScreen();

    Ref<IngameCommandData> get_initialCommandData() const;  // the command as the list had it, without details
    void onHeartbeat(double currentTimeMs) override;
    void navigateBackToOverview();

    Signal<const LinkHeaderVO&> linkSignal;

protected:
    LinkHeader* addLinkHeader(std::string textureId);
    ArrowHeader* addArrow();
    LayoutGroup* addSection(const std::string& heading);  // gives the group for what stands below the heading
    void addTimes(const std::string& heading);
    void addUnits(const std::string& title);
    static void showSection(LayoutGroup& section, bool isShown);  // call it when the section is filled

    void showCommand(Ref<IngameCommandData> command);  // shows the command's times and units
    void onButtonTriggered(Ref<Counted> data) override;

    LayoutGroup* const _parts;
    Ref<IngameCommandData> _command;
    double _currentTime = 0;

private:
    void showCountdown();

    ConstructionTime *_estimatedArrivalTime, *_travelTimeCountdown;
    UnitSelectionContainer* _unitsContainer;
};

}  // namespace korvadia
