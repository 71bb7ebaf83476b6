/*
 * Builds dialogs from their data objects on a test stage and checks which buttons and fields they
 * show, where these stand and what answers come back. open() turns a data object into a dialog on
 * the stage and runs a frame, so that its layout is done before anything is measured. The helpers
 * then walk the visible tree to find buttons by type and label, and taps on them send confirm and
 * cancel events that the fixture gathers in answers. The error notification panels are tested with
 * the same helpers, but are added to the stage directly.
 */
#include "client/ui/ThemeFixture.h"
#include "controls/TextInput.h"
#include "models/inventory/InventoryItems.h"
#include "models/town/ResourceDialogData.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/dialogs/FlexibleDialog.h"
#include "ui/dialogs/FlexibleDialogData.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/dialogs/SearchDialogData.h"
#include "ui/forms/FormCheck.h"
#include "ui/notices/UIErrorNotification.h"
#include "widgets/resources/ResourceItem.h"
#include "widgets/rewards/RewardDialog.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Walks the tree depth first and in child order, so callers may rely on the order of the results.
// A hidden child is skipped with everything below it. A match is also searched itself, so a T
// inside another T is found too, but the starting container is not tested.
template <class T>
void collect(Container& from, std::vector<T*>& found) {
    for (int i = 0; i < from.numChildren(); ++i) {
        if (!from.childAt(i)->get_visible()) continue;
        if (auto* one = dynamic_cast<T*>(from.childAt(i))) found.push_back(one);
        if (auto* container = dynamic_cast<Container*>(from.childAt(i))) collect(*container, found);
    }
}
template <class T>
std::vector<T*> all(Container& from) {
    // The pointers are borrowed from the tree and are good only as long as the controls they point
    // to.
    std::vector<T*> found;
    collect(from, found);
    return found;
}

class Dialog : public ThemeFixture {
protected:
    // Listening on the stage instead of on one dialog means that the answers of several open
    // dialogs end up in the same list, in the order in which they were given.
    Dialog() {
        stage.on(FlexibleDialog::CONFIRM_EVENT, this, &Dialog::onConfirm);
        stage.on(FlexibleDialog::CANCEL_EVENT, this, &Dialog::onCancel);
    }
    void onConfirm(Ref<DialogData>) { answers.push_back("confirm"); }
    void onCancel(Ref<DialogData>) { answers.push_back("cancel"); }

    LayoutableDialog& open(Ref<DialogData> data) {
        // The data object chooses the class of its dialog, which is why reward, search and premium
        // data can go through the same helper.
        auto dialog = data->createDialog();
        dialog->set_dialogData(data);
        stage.addChild(dialog);
        frame();
        // The local handle ends here; the reference stays usable because the dialog is now a child
        // of the stage.
        return *dialog;
    }
    std::vector<std::string> labels(Container& dialog) {
        std::vector<std::string> labels;
        for (auto* button : all<KorvaButton>(dialog)) labels.push_back(button->get_label());
        return labels;
    }
    // Returns the first match in tree order. A missing label throws and names itself, so a test
    // stops there instead of going on with a null button.
    KorvaButton& button(Container& dialog, const std::string& label) {
        for (auto* button : all<KorvaButton>(dialog))
            if (button->get_label() == label) return *button;
        throw std::logic_error("no button " + label);
    }
    std::vector<std::string> answers;
};

TEST_F(Dialog, ClosingIsCancelling) {
    auto& dialog = open(make<DialogData>("Leave?", ""));
    EXPECT_THAT(labels(dialog), ElementsAre("Cancel", "OK", ""));
    // The third button closes the dialog and counts as a cancel. The dialog is still on the stage
    // afterwards, otherwise the tap on OK in the next step would find nothing to hit.
    tap(button(dialog, ""));
    tap(button(dialog, "OK"));
    EXPECT_THAT(answers, ElementsAre("cancel", "confirm"));

    auto sure = make<DialogData>("Welcome", "");
    sure->isCancelShown = false;
    sure->confirmText = "Thanks";
    // Hiding Cancel takes the closing button away as well, so one label is left of three.
    EXPECT_THAT(labels(open(sure)), ElementsAre("Thanks"));
    sure->isConfirmShown = false;
    // The earlier dialogs are still open, but labels() searches only the dialog it is given.
    EXPECT_THAT(labels(open(sure)), IsEmpty());
}

TEST_F(Dialog, StaysInTheMiddleOfTheWindow) {
    auto& dialog = open(make<DialogData>("Leave?", ""));
    auto* const panel = stage.add<UIErrorNotification>();
    // The window changes after both views are open, so they have to move to the new middle: 480 /
    // 2 = 240 across and 640 / 2 = 320 down. One unit of tolerance allows for rounded positions.
    stage.setSize(480, 640, {0, 0, 480, 640});
    frame();
    // The list type is written out because the two pointers have different types and nothing could
    // be deduced from them.
    for (Control* view : std::initializer_list<Control*>{&dialog, panel}) {
        EXPECT_NEAR(view->get_x() + view->get_width() / 2, 240, 1);
        EXPECT_NEAR(view->get_y() + view->get_height() / 2, 320, 1);
    }
}

TEST_F(Dialog, NoLabelIsCut) {
    auto data = make<DialogData>("", "");
    // Too long to leave room for Cancel beside it. Equal x positions then show a column, since two
    // buttons in a row would differ in x.
    data->confirmText = "Unterstützungstruppen losschicken";
    auto& dialog = open(data);
    EXPECT_EQ(button(dialog, data->confirmText).get_x(), button(dialog, "Cancel").get_x())
        << "the buttons stand one below the other";
}

TEST_F(Dialog, ItsButtonsStayOnTheScreenHoweverLongItsText) {
    std::string reason;
    while (reason.size() < 1500) reason += "Wiederholte Beleidigung anderer Spieler. ";
    struct Tale : UnknownItem {
        // The argument hides the member of the same name, so it is the argument that is moved and
        // the member that is filled.
        explicit Tale(std::string text) : text(std::move(text)) {}
        Markup get_description() const override { return text; }
        const std::string text;
    };
    // Checks both ends of the dialog against the stage: one button must not rise above 0, and
    // neither the last button nor the dialog's own bottom edge may pass the stage height.
    const auto expectInSight = [&](LayoutableDialog& dialog, const char* last) {
        EXPECT_GE(button(dialog, "").boundsIn(nullptr).y, 0);
        EXPECT_LE(button(dialog, last).boundsIn(nullptr).bottom(), stage.get_stageHeight());
        EXPECT_LE(dialog.get_bottomEdgePosition(), stage.get_stageHeight());
    };
    expectInSight(open(make<RewardDialogData>(make<RewardData>(make<Tale>(reason)))), "Discard");
    auto& ban = open(make<SearchDialogData>("Gesperrt", reason));
    expectInSight(ban, "OK");
    // The ban dialog stays open while the height drops to 480, so a dialog already laid out must
    // fit itself in again, not just a new one.
    stage.setSize(960, 480, {0, 0, 960, 480});
    frame();
    expectInSight(ban, "OK");
}

TEST_F(Dialog, ButtonsWithoutRoomSideBySideStandOneBelowTheOther) {
    auto data = make<FlexibleDialogData>("Choose", "");
    for (const char* label : {"Truppen zurückrufen", "Truppen weiterziehen lassen", "Abbrechen"})
        data->buttonList.push_back({label});
    auto& dialog = open(data);
    // Collected once, before the sizes change, so the same button objects have to live through
    // both layouts.
    const auto buttons = all<KorvaButton>(dialog);
    for (const double width : {640., 1600.}) {
        stage.setSize(width, 960, {0, 0, width, 960});
        frame();
        // Equal y means a row. At 640 the comparison must be false and the buttons stand in a
        // column; at 1600 it must be true.
        EXPECT_EQ(buttons[0]->get_y() == buttons[1]->get_y(), width > 1000);
        for (auto* const button : {buttons[0], buttons[1], buttons[2]}) {
            EXPECT_GE(button->boundsIn(&dialog).x, 0);
            EXPECT_LE(button->boundsIn(&dialog).right(), dialog.get_width());
        }
        EXPECT_EQ(buttons[1]->get_label(), data->buttonList[1].label);
    }
}

TEST_F(Dialog, ResourcesThatAreNotLostAreNotShown) {
    auto loss = make<ResourcesVo>(100, 0, 20);
    auto data = make<ResourceDialogData>("", "", loss);
    // With empty resources left out, the amounts 100, 0 and 20 leave two entries, wood100 and
    // iron20.
    data->isDisplayingEmptyResources = false;
    const auto shown = [&] {
        std::vector<std::string> amounts;
        // Each call opens a new dialog on the same data, so a change made between two calls is
        // picked up.
        for (auto* item : all<ResourceItem>(open(data))) amounts.push_back(item->resourceType + item->get_text());
        return amounts;
    };
    EXPECT_THAT(shown(), ElementsAre("wood100", "iron20"));
    // The data shares this object instead of holding a copy, so the change shows in the next
    // dialog. Favor was absent before because it was zero.
    loss->favor = 7;
    EXPECT_THAT(shown(), ElementsAre("wood100", "iron20", "favor7"));
}

TEST_F(Dialog, AskingForGoldMayEndForGood) {
    auto data = make<PremiumDialogData>("buy_hero_slot");
    auto* const box = all<FormCheck>(open(data)).at(0);
    EXPECT_FALSE(data->get_hasAutoAcceptValueChanged());
    // The first tap turns automatic acceptance off and the second turns it on again. The change
    // flag stays true after both, so it tells that the box was touched, not that the value differs
    // from the start.
    for (const bool isAskedAgain : {false, true}) {
        tap(*box);
        EXPECT_TRUE(data->get_hasAutoAcceptValueChanged());
        EXPECT_EQ(data->get_canAutoAccept(), isAskedAgain);
    }
    EXPECT_THAT(all<FormCheck>(open(make<PremiumDialogData>(""))), IsEmpty());
}

TEST_F(Dialog, ASearchIsForANameOrARank) {
    struct Ranking : Listener {
        void search(std::string name, int rank, int ocean) {
            // Overwritten by each search and not cleared in between, so a confirmation that
            // reached no callback would return the previous query.
            asked = name + "/" + std::to_string(rank) + "/" + std::to_string(ocean);
        }
        std::string asked;
    } ranking;
    auto data = make<SearchDialogData>("", "", 54);
    data->searchCallback = {&ranking, &Ranking::search};
    auto& dialog = open(data);
    const auto fields = all<TextInput>(dialog);
    ASSERT_EQ(fields.size(), 3u);
    const auto confirm = [&] {
        tap(button(dialog, "OK"));
        data->confirm();
        return ranking.asked;
    };
    const auto type = [&](TextInput* field, const char* text) {
        // The focus decides whether the name or the rank counts. After the second field is used
        // the name is sent empty, although "Helena" is still in its field.
        field->assignFocus();
        field->set_text(text);
        return confirm();
    };
    EXPECT_EQ(type(fields[0], "Helena"), "Helena/0/54");
    EXPECT_EQ(type(fields[1], "12"), "/12/54");
    // An emptied ocean field is sent as -1. The rank stays the chosen kind of search, so focusing
    // this field must not change that choice.
    EXPECT_EQ(type(fields[2], ""), "/12/-1");
    // Choosing by radio button brings "Helena" back without typing, which shows that the unused
    // text was kept.
    all<Radio>(dialog)[0]->set_isSelected(true);
    EXPECT_EQ(confirm(), "Helena/0/-1");

    int confirmed = 0;
    dialog.on(FlexibleDialog::CONFIRM_EVENT, &ranking, [&] { ++confirmed; });
    for (TextInput* field : fields) {
        // The Return key goes to the window, not to the field, so the field must have the focus
        // first. One confirmation for each of the three fields gives 3.
        field->assignFocus();
        KeyEvent enter{Key::Return, true};
        Window::current().keyDown.dispatch(enter);
    }
    EXPECT_EQ(confirmed, 3);
}

TEST_F(Dialog, ErrorButtonsStandInARowOnlyIfThereIsRoom) {
    struct Answer : Listener {
        // Appending makes a double delivery visible: two events for one tap would give "twotwo".
        void onAnswer(std::string_view target) { given += target; }
        std::string given;
    } answer;
    const auto show = [&](const char* first, const char* second) {
        auto* const panel = stage.add<UIErrorNotification>();
        panel->onErrorButtonClicked.add(&answer, &Answer::onAnswer);
        // The second string of each entry is the target that comes back through
        // onErrorButtonClicked.
        panel->set_buttonData({{first, "one", true}, {second, "two", true}});
        frame();
        return panel;
    };
    auto& narrow = *show("Bestehende Wirkung behalten", "Bestehende Wirkung überschreiben");
    const auto buttons = all<KorvaButton>(narrow);
    // Equal x positions mean that the two long labels were put in a column, where each can have
    // the width of the panel.
    EXPECT_EQ(buttons[0]->get_x(), buttons[1]->get_x());
    EXPECT_LE(buttons[1]->get_x() + buttons[1]->get_width(), narrow.get_width());
    tap(*buttons[1]);
    EXPECT_EQ(answer.given, "two");
}

TEST_F(Dialog, AnErrorsButtonStaysOnTheScreenHoweverLongItsTexts) {
    std::string tale;
    while (tale.size() < 1500) tale += "The gods are against it. ";
    auto* const panel = stage.add<UIErrorNotification>();
    panel->setHeadlineText(tale, true);
    panel->setContinuousText(tale, true);
    panel->set_buttonData({{"OK", "ok", true}});
    // The second size is half as high as the first, and the same panel has to fit into it without
    // being built anew.
    for (const auto& [width, height] : {std::pair{640., 960.}, {960., 480.}}) {
        stage.setSize(width, height, {0, 0, width, height});
        frame();
        EXPECT_GE(panel->get_y(), 0);
        EXPECT_LE(button(*panel, "OK").boundsIn(nullptr).bottom(), height);
    }
}

}  // namespace
}  // namespace korvadia
