#include "screens/hide/HideScreen.h"

#include <algorithm>
#include <cmath>

#include "models/hide/HideData.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/choices/NumberField.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"
#include "ui/sliders/ExtendedSlider.h"

namespace korvadia {

class SpyReportItemRenderer : public BaseSingleSelectItemRenderer<EspionageVO> {
public:
    SpyReportItemRenderer()
        : BaseSingleSelectItemRenderer(row({.gap = scaled(20), .padding = scaled(10), .across = Align::center})) {
        _texts->anchor().percentWidth(100);
        on(TAPPED, this, [this](Ref<EspionageVO> report) { bubble(HideScreen::ESPIONAGE_BUTTON_TRIGGERED, report); });
    }

private:
    void show(const EspionageVO& report) override {
        _picture->set_imageTextureId(report.get_imageTextureId());
        _subject->set_text(report.subject);
        _date->set_text(report.dateText);
    }

    ImageWithBorder* _picture = add<ImageWithBorder>();
    LayoutGroup* _texts = add<LayoutGroup>(column({.across = Align::stretch}));
    Label* _subject = _texts->add<Label>("", "YELLOW_TEXT MULTILINE");
    Label* _date = _texts->add<Label>("", "BEIGE_TEXT SMALL_TEXT");
};

HideScreen::HideScreen() : BuildingScreen("hide") {
    _parts->add<LayoutGroup>(row({.along = Align::center}))->add<ImageWithBorder>("hide_spy");
    addAmount();
    addAnswers();
    _parts->add<Label>(_gettext("Silver coins in the warehouse"),
                       "YELLOW_TEXT TRAJAN MEDIUM_GLOW ALIGN_CENTER MULTILINE");
    _stored = _parts->add<ProgressBarWithText>("iron-progress-bar");
    _stored->set_maximum(100);
    addHeading(_gettext("Spy reports"));
    _noReports = _parts->add<Label>(_gettext("No spy reports available."),
                                    "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER MEDIUM_GLOW");
    _reports = _parts->add<BaseList>();
    _reports->set_rowClass<SpyReportItemRenderer>();
}

void HideScreen::addAmount() {
    auto* const numbers =
        _parts->add<LayoutGroup>(row({.gap = scaled(30), .along = Align::center, .across = Align::center}));
    _least = numbers->add<Button>("label_button");
    auto* const field = numbers->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::center}));
    _input = field->add<NumberField>();
    _input->set_width(scaled(200));
    field->add<AssetLoadedImage>("subscreen_ornament_1")->set_touchable(false);
    _most = numbers->add<Button>("label_button");
    for (auto* end : {_least, _most}) end->set_width(scaled(130));

    auto* const slider = _parts->add<LayoutGroup>(row({.along = Align::center}))->add<ExtendedSlider>();
    slider->set_width(scaled(486));
    slider->set_gap(scaled(25));
    _slider = slider->get_slider();

    _least->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_minimum()); });
    _most->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_maximum()); });
    _slider->on(CHANGE, this, &HideScreen::showAmount);
    _input->on(CHANGE, this, &HideScreen::onTyped);
    _input->on(FOCUS_OUT, this, &HideScreen::showAmount);
}

void HideScreen::addAnswers() {
    auto* const answers = _parts->add<LayoutGroup>(row({.gap = scaled(86), .along = Align::center}));
    auto* const cancel = answers->add<Button>("cancel-button");
    _confirm = answers->add<Button>("button-confirm");
    _confirm->set_name("store");
    for (auto* answer : {cancel, _confirm}) answer->set_width(scaled(200));
    cancel->on(TRIGGERED, this, [this] { bubble(CANCEL_BUTTON_TRIGGERED); });
    _confirm->on(TRIGGERED, this, [this] { bubble(CONFIRM_BUTTON_TRIGGERED, amount()); });
}

int HideScreen::amount() const { return toInt(_slider->get_value()); }

void HideScreen::showAmount() {
    if (!_isTyping) _input->set_number(amount());
}

// Too little may be the beginning of enough, and stays until he leaves the field.
void HideScreen::onTyped() {
    {
        const While typing(_isTyping);
        _slider->set_value(_input->get_number());
    }
    if (_input->get_number() > amount()) showAmount();
}

void HideScreen::set_currentHideLevel(int level) {
    if (const auto hide = _data.object<HideData>()) change(hide->currentLevel, level);
}

void HideScreen::clear() {
    set_data({});
    hideBuildingInfo();
    _parts->set_visible(false);
}

void HideScreen::refreshData() {
    const HideData& hide = *_data.object<HideData>();
    showParts(hide.currentLevel > 0);
    const int most = hide.maxIronToStore, least = std::min(1, most);
    _least->set_label(std::to_string(least));
    _most->set_label(std::to_string(most));
    _input->set_maxChars(static_cast<int>(std::to_string(most).size()));
    _slider->setRange(least, most);
    _slider->set_value(most / 2);
    showAmount();
    _confirm->set_isEnabled(most > 0);

    const bool isEndless = hide.get_isHideStorageInfinite();
    const double share = hide.maxHideStorage > 0 ? std::trunc(hide.ironStored * 100.0 / hide.maxHideStorage) : 0;
    _stored->set_value(isEndless ? 100 : share);
    _stored->set_text(std::to_string(hide.ironStored) + "/" + (isEndless ? "∞" : std::to_string(hide.maxHideStorage)));
    _reports->show(hide.espionageVOList);
    _noReports->set_visible(hide.espionageVOList.empty());
    _noReports->set_includeInLayout(hide.espionageVOList.empty());
}

}  // namespace korvadia
