/*
 * Builds the page of a building that hides silver: an amount picker with two answers, a bar for
 * the stored silver and a list of spy reports. refreshData copies one HideData into these parts.
 * Nothing is stored here; buttons and report rows bubble events for others to handle, and
 * confirming sends the picked amount along.
 */
#include "screens/hide/HideScreen.h"

#include <cmath>

#include "models/hide/HideData.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/lists/BaseList.h"
#include "widgets/amounts/AmountPicker.h"
#include "widgets/reports/ReportRow.h"

namespace korvadia {

class SpyReportItemRenderer : public ReportRow<EspionageVO> {
public:
    SpyReportItemRenderer() {
        set_isUsingBrightTextColors(true);
        on(TAPPED, this, [this](Ref<EspionageVO> report) { bubble(HideScreen::ESPIONAGE_BUTTON_TRIGGERED, report); });
    }

private:
    void show(const EspionageVO& report) override {
        showReport(report.get_imageTextureId(), report.subject, report.dateText);
    }
};

HideScreen::HideScreen() : BuildingScreen("hide") {
    addCentred<ImageWithBorder>(*_parts, "hide_spy");
    _amount = _parts->add<AmountPicker>();
    addAnswers();
    _parts->add<Label>(_gettext("Silver coins in the warehouse"),
                       "YELLOW_TEXT TRAJAN MEDIUM_GLOW ALIGN_CENTER MULTILINE");
    _stored = _parts->add<ProgressBarWithText>("iron-progress-bar");
    // The bar works in percent, as computed in refreshData.
    _stored->set_maximum(100);
    addHeading(_gettext("Spy reports"));
    _noReports = _parts->add<Label>(_gettext("No spy reports available."),
                                    "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER MEDIUM_GLOW");
    _reports = _parts->add<BaseList>();
    _reports->set_rowClass<SpyReportItemRenderer>();
}

void HideScreen::addAnswers() {
    auto* const answers = _parts->add<LayoutGroup>(row({.gap = scaled(86), .along = Align::center}));
    auto* const cancel = answers->add<Button>("cancel-button");
    _confirm = answers->add<Button>("button-confirm");
    _confirm->set_name("store");
    for (auto* answer : {cancel, _confirm}) answer->set_width(scaled(200));
    cancel->on(TRIGGERED, this, [this] { bubble(CANCEL_BUTTON_TRIGGERED); });
    _confirm->on(TRIGGERED, this, [this] { bubble(CONFIRM_BUTTON_TRIGGERED, _amount->get_amount()); });
}

// Without data, as after clear(), the level is ignored.
void HideScreen::set_currentHideLevel(int level) {
    if (const auto hide = _data.object<HideData>()) change(hide->currentLevel, level);
}

std::optional<int> HideScreen::get_choice() const { return _amount->get_choice(); }

void HideScreen::set_choice(std::optional<int> silver) { _amount->set_choice(silver); }

// Drops the choice along with the data, so an amount picked earlier doesn't carry over.
void HideScreen::clear() {
    set_choice({});
    set_data({});
    hideBuildingInfo();
    _parts->set_visible(false);
}

// May run only while _data holds a HideData.
void HideScreen::refreshData() {
    const HideData& hide = *_data.object<HideData>();
    showParts(hide.currentLevel > 0);
    _amount->offerUpTo(hide.maxIronToStore);
    _confirm->set_isEnabled(hide.maxIronToStore > 0);

    const bool isEndless = hide.get_isHideStorageInfinite();
    // Truncation keeps the bar from looking full too early: 999 of 1000 gives 99.9 and shows 99. A
    // limit of 0 gives 0 instead of a division by zero, and an endless store shows a full bar.
    const double share = hide.maxHideStorage > 0 ? std::trunc(hide.ironStored * 100.0 / hide.maxHideStorage) : 0;
    _stored->set_value(isEndless ? 100 : share);
    _stored->set_text(std::to_string(hide.ironStored) + "/" + (isEndless ? "∞" : std::to_string(hide.maxHideStorage)));
    _reports->show(hide.espionageVOList);
    // Hiding the label isn't enough, as it would still take up room above the list.
    _noReports->set_visible(hide.espionageVOList.empty());
    _noReports->set_includeInLayout(hide.espionageVOList.empty());
}

}  // namespace korvadia
