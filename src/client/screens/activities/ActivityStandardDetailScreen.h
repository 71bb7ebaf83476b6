#pragma once

#include "models/olympus/TempleVO.h"
#include "screens/activities/CommandDetailScreen.h"

namespace korvadia {

class ResourcesUi;

// One movement: its two ends, its arrival, what it carries, and the spells that can be cast on it.
class ActivityStandardDetailScreen : public CommandDetailScreen {
public:
    ActivityStandardDetailScreen();

    void set_commandWithoutDetails(Ref<IngameCommandData> command);
    void set_commandWithDetails(Ref<IngameCommandData> command);
    void set_favors(const Favors& favors);  // the player's favor, which grows while the page is open

    // Set these before the command to which they belong.
    std::vector<Ref<Power>> castedPowers;  // the spells on the active town
    Ref<TempleVO> originTempleVo, destinationTempleVo;

    Signal<Ref<IngameCommandData>> cancelSignal;
    Signal<Ref<IngameCommandData>, Ref<Power>> castSpellSignal;
    Signal<Ref<ReportData>> goToReportSignal;

private:
    void showEnds();
    void showBooty();
    void showActiveSpell();
    void showAvailableSpells();
    void showReports();

    LinkHeader *_attLinkHeader, *_deffLinkHeader;
    ArrowHeader* _arrowHeader;
    LayoutGroup *_cancel, *_booty, *_activeSpell, *_availableSpells, *_reports;
    ResourcesUi* _bootyResources;
};

}  // namespace korvadia
