/*
 * Lets the player choose which parts of a report others may see, and publishes it. The report
 * arrives with the navigation; the mediator hands it to the screen, which builds a checkbox for
 * each part from the report's current options. Saving raises the keys of the selected parts to the
 * mediator, which calls the model. The dialog goes back once success is signalled for the same
 * report.
 */
#include <algorithm>

#include "messages/ViewStates.h"
#include "models/reports/PublishReportData.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "ui/SetTitleEvent.h"
#include "ui/WidgetTools.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

class PublishReportScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<Ref<PublishReportData>> PUBLISH_REPORT{"PUBLISH_REPORT"};

    PublishReportScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(20), .padding = scaled(20), .across = Align::stretch})) {}

    // Expects a single call for each screen, since it adds the labels, boxes and button rather
    // than replacing earlier ones.
    void set_reportData(const Ref<ReportData>& report) {
        _report = report;
        add<Label>(report->subject, "BOLD MULTILINE BLACK_TEXT NO_GLOW");
        addBoxes();
        add<Label>(
            _gettext("Once published you can embed this report in messages and forums. You can also unpublish the "
                     "report anytime"),
            "MULTILINE BLACK_TEXT NO_GLOW");
        auto* const save =
            addCentred<KorvaButton>(*this, _gettext("Save"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        save->set_width(scaled(200));
        save->on(TRIGGERED, this, &PublishReportScreen::save);
    }

private:
    void initialize() override { bubble(SetTitleEvent::SET_TITLE, _gettext("Publish report")); }

    struct Box {
        PublishedPart part;
        CheckboxWithDescription* view;
    };

    void addBoxes() {
        const auto parts = PublishedPart::partsOf(_report->reportType);
        // A report type without parts gets neither the question nor boxes; it can still be saved,
        // with an empty list of parts.
        if (parts.empty()) return;
        add<Label>(_gettext("Which contents may be displayed?"), "MULTILINE BLACK_TEXT NO_GLOW");
        auto* const boxes = add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
        // A box for all parts would only double a single one, so `_all` stays null then and
        // followBoxes() has nothing to do.
        if (parts.size() > 1) {
            _all = boxes->add<CheckboxWithDescription>(_gettext("contents|All"));
            _all->on(CheckboxWithDescription::CHECKBOX_SELECTION_CHANGED, this, [this] {
                for (const Box& box : _boxes) box.view->set_isCheckboxSelected(_all->get_isCheckboxSelected());
            });
        }
        for (const PublishedPart& part : parts) {
            auto* const view = boxes->add<CheckboxWithDescription>(_gettext(part.name));
            const auto& options = _report->publishingOptions;
            // The options say what is hidden, the box says what is shown, hence the negation. A
            // report without options starts with each box cleared.
            view->set_isCheckboxSelected(options && !((*options).*part.isHidden));
            view->on(CheckboxWithDescription::CHECKBOX_SELECTION_CHANGED, this, &PublishReportScreen::followBoxes);
            _boxes.push_back({part, view});
        }
        // The boxes were filled from the options, so the box for all parts has to be matched to
        // them once at the start.
        followBoxes();
    }

    // Selects the box for all parts exactly when each part is selected: with two of three selected
    // it is cleared.
    void followBoxes() {
        if (_all)
            _all->set_isCheckboxSelected(
                std::ranges::all_of(_boxes, [](const Box& box) { return box.view->get_isCheckboxSelected(); }));
    }

    void save() {
        const auto data = make<PublishReportData>(_report);
        // The box for all parts isn't in `_boxes`, so it adds no key of its own; the parts it has
        // selected are sent one by one.
        for (const Box& box : _boxes)
            if (box.view->get_isCheckboxSelected()) data->shownParts.push_back(box.part.requestKey);
        raise(PUBLISH_REPORT, data);
    }

    Ref<ReportData> _report;
    CheckboxWithDescription* _all = nullptr;
    std::vector<Box> _boxes;
};

class PublishReportScreenMediator : public Mediator {
    void onRegister() override {
        _view->on(PublishReportScreen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            _report = chain->targetAs<ReportNavigationTarget>()->reportData;
            if (_report) _view->set_reportData(_report);
        });
        _view->on(PublishReportScreen::PUBLISH_REPORT, this,
                  [this](const Ref<PublishReportData>& data) { _reports->publishReport(data); });
        _signals->add(ReportSignalMap::ON_PUBLISH_REPORT_SUCCESS, this, [this](const Ref<ReportData>& report) {
            // Compares the pointers: the success of another report leaves this dialog open.
            if (report == _report) _navigate->to(ViewStates::BACK);
        });
    }

    Ref<ReportData> _report;
    Inject<NavigationSignal> _navigate;
    Inject<PublishReportScreen> _view;
    Inject<ReportModel> _reports;
    Inject<ReportSignalMap> _signals;
};

void wirePublishReportScreen(Wiring& wiring) {
    wiring.screen<PublishReportScreen, PublishReportScreenMediator>(ViewStates::PUBLISH_REPORT_DIALOG_POPUP);
}

}  // namespace korvadia
