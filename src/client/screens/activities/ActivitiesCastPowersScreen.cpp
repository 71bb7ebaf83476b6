/*
 * Lists the spells on the active town, with a countdown for those that end and a button for those
 * that can be extended. The mediator reads the powers again when activities or the active town
 * change, brings capped powers up to date and hands the list to the view. The rows get the time
 * through a heartbeat mediator of their own. A tap on the button bubbles the power to the screen,
 * whose signal makes the mediator ask the model for the extension.
 */
#include <cmath>

#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/CappedPowersProgress.h"
#include "models/activities/CastPowersModel.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "screens/activities/AbstractEnhancementContainer.h"
#include "screens/activities/ActivityListScreen.h"
#include "server/sync/OverdueNews.h"
#include "ui/BaseMediator.h"
#include "ui/buttons/ButtonWithLabelCropper.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/HeartbeatMediators.h"

namespace korvadia {

class CastPowerContainer : public AbstractEnhancementContainer<Power>, public IHeartbeatClient {
public:
    static constexpr EventId<Ref<Power>> EXTEND{"ExtendPowerForGoldEvent"};  // bubbles

    CastPowerContainer() {
        _extendForGoldButton->resize(scaled(KorvaButton::FIT_DIALOG_WIDTH), scaled(64));
        _extendForGoldButton->on(TRIGGERED, this, [this] { bubble(EXTEND, get_item()); });
    }

    // Converts milliseconds to the seconds in which endsAt is kept: 5400000 becomes 5400. The time
    // is stored even while the row has no item, so that a later show can use it.
    void onHeartbeat(double currentTimeMs) override {
        _now = toInt(currentTimeMs / 1000);
        if (const auto power = get_item()) showTime(*power);
    }

private:
    void show(const Power& power) override {
        showEnhancement(power.get_textureId(), power.get_name(), power.get_effects());
        showTime(power);
        // A spell without a finite end has no countdown; showTime skips it as well, so infinity is
        // not converted to an int.
        setShown(*_remainingPeriodCountdown, std::isfinite(power.endsAt));
        setShown(*_extendForGoldButton, power.isExtendible);
        // A spell that could be extended but has no extensions left keeps its button, disabled.
        _extendForGoldButton->set_isEnabled(power.get_hasExtensionsRemaining());
    }

    // With _now at 1000 and an end at 1090, 90 seconds remain.
    void showTime(const Power& power) {
        if (std::isfinite(power.endsAt))
            _remainingPeriodCountdown->countDown(
                DateUtils::getPositiveDurationWithLabels(_now, boundedInt(power.endsAt)));
    }

    ConstructionTime* _remainingPeriodCountdown =
        _headInformationContainer->add<ConstructionTime>("barracks-construction-time");
    Button* _extendForGoldButton = add<ButtonWithLabelCropper>(_gettext("Extend"), "subscreen-button-speed-up");
    int _now = 0;  // in seconds
};

// The spells that are active on the active town.
class ActivitiesCastPowersScreen : public ActivityListScreen {
public:
    ActivitiesCastPowersScreen() : ActivityListScreen(_gettext("No spells are currently enacted on this city.")) {
        _list->set_rowClass<CastPowerContainer>();
        _list->on(CastPowerContainer::EXTEND, this, [this](Ref<Power> power) { extendSignal.dispatch(power); });
    }

    void set_powers(const std::vector<Ref<Power>>& powers) { _list->refresh(powers); }

    Signal<Ref<Power>> extendSignal;
};

class ActivitiesCastPowersScreenMediator : public BaseMediator<ActivitiesCastPowersScreen> {
    using Self = ActivitiesCastPowersScreenMediator;

    void onRegister() override {
        _activities->add(ActivitiesSignalMap::POWER_ACTIVITIES_UPDATED, this, &Self::showPowers);
        _townChanged->add(this, &Self::showPowers);
        _view->extendSignal.add(this, [this](Ref<Power> power) { _castPowers->extendPower(power); });
        showPowers();
        _ends.start([this](double now) { return isOneOver(now); });
    }

    std::vector<Ref<Power>> powers() const { return _castPowers->getActivePowersForTown(_towns->get_activeTownId()); }

    void showPowers() {
        // Comes before the list is set, so that the rows take up the new descriptions.
        updateDynamicDataForCappedPowersWithProgress();
        _view->set_powers(powers());
    }

    void updateDynamicDataForCappedPowersWithProgress() {
        for (const auto& power : powers()) {
            const auto progress = _progress->getProgressForSpecificPower(power->powerType);
            // Powers that are not capped, or for which no progress is known, keep their
            // description.
            if (!power->isCapped || !progress) continue;
            power->updateDynamicConfigurationFields(progress->fields);
            // The description is renewed after the fields, so that it can draw on their new
            // values.
            power->updateDescription();
        }
    }

    // Looks at the first power alone and so relies on the model's list being sorted by end time.
    // The time comes in milliseconds: at 90000, a spell with endsAt 90 counts as over. An infinite
    // end does not, and an empty list gives false.
    bool isOneOver(double now) const {
        const auto earliestFirst = powers();
        return !earliestFirst.empty() && earliestFirst[0]->endsAt <= now / 1000;
    }

    // A spell stays in the list until the server takes it away.
    OverdueNews _ends;

    Inject<ActiveTownChangedSignal> _townChanged;
    Inject<ActivitiesSignalMap> _activities;
    Inject<CappedPowersProgress> _progress;
    Inject<CastPowersModel> _castPowers;
    Inject<TownModel> _towns;
};

void wireActivitiesCastPowersScreen(Wiring& wiring) {
    // Attaches the heartbeat mediator to the rows through the interface; this is how onHeartbeat
    // reaches them.
    wiring.mediator<CastPowerContainer, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.holderScreen<ActivitiesCastPowersScreen, ActivitiesCastPowersScreenMediator>(ViewStates::ACTIVITIES,
                                                                                        "ActivitiesCastPowersScreen");
}

}  // namespace korvadia
