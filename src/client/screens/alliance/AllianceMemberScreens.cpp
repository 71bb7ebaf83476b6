/*
 * Lists the members of the alliance and opens a page for one of them, where rights can be changed
 * and the member can be kicked out. The list reads its members through the model, while the detail
 * page receives the tapped MemberVO as a property and makes no request to fill itself. The detail
 * screen only raises events with a member as payload, and its mediator turns them into navigation,
 * a model call or a question. After saving, the member that comes back becomes the page's new
 * data, and with it the page leaves the edit mode.
 */
#include "core/Mediator.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceConstants.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/MemberFigures.h"
#include "ui/WidgetTools.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/editbars/EditBar.h"
#include "ui/forms/FormCheck.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/holder/ScreenWithFoot.h"

namespace korvadia {

using Ids = AllianceScreens;

class OverviewMemberItemRenderer : public PlaceRow<MemberVO> {
public:
    OverviewMemberItemRenderer() { _body->add<AssetLoadedImage>("arrow_detailview_right"); }

private:
    void show(const MemberVO& member) override {
        // A member of rank 3 gets the widget name "member.3" and a label that begins with "3. ".
        set_name("member." + std::to_string(member.rank));
        _name->set_text(std::to_string(member.rank) + ". " + member.name);
        _values->show(member);
    }

    MemberFigures* _values = _texts->add<MemberFigures>();
};

class OverviewMemberScreen : public ListScreen<> {
public:
    OverviewMemberScreen() {
        _list->set_rowClass<OverviewMemberItemRenderer>();
        // The whole record goes along under "data", which is what the detail page later reads from
        // _data.
        _list->on(OverviewMemberItemRenderer::TAPPED, this,
                  [this](Ref<MemberVO> member) { onChangeScreenSignal.dispatch(Ids::MEMBER, {{"data", member}}); });
    }

private:
    void refreshData() override { _list->refresh(_data.object<MembersVO>()->memberVOList); }
};

class OverviewMemberScreenMediator : public OwnAllianceMediator<OverviewMemberScreen> {
    void onRegister() override {
        // The signal brings no members with it, so they are fetched from the model, which must
        // have stored them before it sends the signal.
        _signals->add(AllianceSignalMap::ON_UPDATE_MEMBERS_DATA_SUCCESS, this,
                      [this] { show(_alliance->get_members()); });
        OwnAllianceMediator::onRegister();
    }
    void read() override { _alliance->updateMembersData(); }

    Inject<AllianceSignalMap> _signals;
};

// A right of a member, with a check box.
class MemberRightItemRenderer : public LayoutGroup {
public:
    explicit MemberRightItemRenderer(const RightVO& right)
        : LayoutGroup(row({.gap = scaled(18), .across = Align::center})) {
        add<AssetLoadedImage>(right.iconTextureId.c_str())->resize(scaled(44), scaled(44));
        check = add<FormCheck>(right.rightLabel, "");
        check->set_name(right.rightType);
        check->set_isSelected(right.selected);
        check->anchor().percentWidth(100);
    }

    // Public, because the screen connects the tap, enables the box and corrects its state when
    // another right brings this one along.
    FormCheck* check;
};

// A member and the member's rights. Changes are made to a copy until they are saved.
class MemberDetailScreen : public ScreenWithFoot<EditBar, BaseDetailScreen> {
public:
    // The profile and kick events carry the member as it was received, and the OK event carries
    // the edited copy.
    static constexpr EventId<Ref<MemberVO>> ON_GO_TO_PROFILE_BUTTON_TRIGGERED{"ON_GO_TO_PROFILE_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<MemberVO>> ON_KICK_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.mvcs.view.subscreens.ally.screens.member.ON_KICK_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<MemberVO>> ON_OK_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.mvcs.view.subscreens.ally.screens.member.ON_OK_BUTTON_TRIGGERED"};

    MemberDetailScreen() {
        set_titleText(_gettext("Member authorizations"));
        _contentContainer->set_layout(
            column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        // Hidden until refreshData has a member, so that no empty labels or headings are seen
        // before.
        _parts->set_visible(false);
        _name = _parts->add<Label>("", "TRAJAN YELLOW_TEXT LARGE_TEXT ALIGN_CENTER MULTILINE");
        _title = _parts->add<Label>("", "BEIGE_TEXT ALIGN_CENTER MULTILINE");
        _values = addCentred<MemberFigures>(*_parts);
        _artifact = _parts->add<LayoutGroup>(row({.gap = scaled(12), .along = Align::center, .across = Align::center}));
        _artifactIcon = _artifact->add<AssetLoadedImage>("");
        _artifactLevels = _artifact->add<Label>("", "BEIGE_TEXT");
        auto* const profile = addCentred<KorvaButton>(*_parts, _gettext("Link to the player profile|To profile"),
                                                      KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        profile->set_name("profile");
        profile->set_minWidth(scaled(KorvaButton::DEFAULT_WIDTH));
        profile->on(TRIGGERED, this, [this] { raise(ON_GO_TO_PROFILE_BUTTON_TRIGGERED, _member); });
        _parts->add<SectionHeading>(_gettext("Authorizations"));
        _rights = _parts->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));

        // The order of labels and icons has to match the enum below, as the bar reports a button
        // by its number.
        _foot->offerEditing({_gettext("Kick out"), _gettext("OK")}, {EditBar::BLOCK_ICON, EditBar::ACCEPT_ICON});
        _foot->set_visible(false);
        _foot->on(EditBar::TRIGGERED, this, &MemberDetailScreen::onEditBarTriggered);
    }

private:
    // KICK is 0 and OK is 1, like the labels given to offerEditing. EDIT is 2, the button that
    // switches the edit mode of the bar.
    enum { KICK, OK, EDIT };

    void refreshData() override {
        _member = _data.object<MemberVO>();
        // Without a member the page stays as it was. The lines below, and setEditing, rely on
        // _member being set.
        if (!_member) return;
        _parts->set_visible(true);
        _name->set_text(std::to_string(_member->rank) + ". " + _member->name);
        _title->set_text(_member->title);
        setShown(*_title, !_member->title.empty());
        _values->show(*_member);
        setShown(*_artifact, !_member->artifact.empty());
        // The texture name is built from the artifact's name, so "ring" would give
        // "ring_small_square". Without an artifact there is no name to build on, and the picture
        // is left alone.
        if (!_member->artifact.empty()) showPicture(*_artifactIcon, _member->artifact + "_small_square");
        _artifactLevels->set_text(_gettext("Level %1s", _member->artifact_levels));
        _foot->set_visible(_member->isLeader);
        // This also fills the list of rights for the first time. When a saved member arrives, it
        // ends the editing and replaces the old copy by one of the new state.
        setEditing(false);
    }

    // Starts from a fresh copy on each call, in both directions. Leaving the edit mode without OK
    // therefore drops the changes, and the boxes show the rights of _member again.
    void setEditing(bool isEditing) {
        _foot->set_editMode(isEditing);
        // The copy must have RightVO objects of its own, because toggle writes into them. If they
        // were shared, an unsaved change would show up in _member too.
        _edited = _member->copy();
        // The old rows have handlers for the rights of the former copy, so they go before new ones
        // are added. This also keeps row i in step with right i, which toggle depends on.
        _rights->removeChildren(true);
        for (const auto& right : _edited->rightVOList) {
            auto* const check = _rights->add<MemberRightItemRenderer>(*right)->check;
            check->set_isEnabled(isEditing);
            // The reference to the right is captured by value, which keeps the object alive for as
            // long as the handler exists.
            check->on(TRIGGERED, this, [this, right] { toggle(*right); });
        }
    }

    // Who gets the right of a founder or a leader also gets all rights below that.
    void toggle(RightVO& toggled) {
        toggled.selected = !toggled.selected;
        const bool isFounder = toggled.rightType == AllianceConstants::RIGHT_TYPE_FOUNDER;
        const bool isLeader = toggled.rightType == AllianceConstants::RIGHT_TYPE_LEADER;
        // Taking a right away changes nothing else, and neither does giving an ordinary one. A
        // leader who loses that right keeps the others until they are unticked one by one.
        if (!toggled.selected || !(isFounder || isLeader)) return;
        for (int i = 0; const auto& right : _edited->rightVOList) {
            // For a founder the right side is true for each right, so all get selected. For a
            // leader it is false for the founder's right alone, and because of |= that one keeps
            // its state: an unselected invite right becomes false | true = true, an unselected
            // founder right stays false | false = false.
            right->selected |= isFounder || right->rightType != AllianceConstants::RIGHT_TYPE_FOUNDER;
            static_cast<MemberRightItemRenderer*>(_rights->childAt(i++))->check->set_isSelected(right->selected);
        }
    }

    void onEditBarTriggered(int button) {
        // The mode is read from the bar and handed to setEditing, which brings the copy and the
        // check boxes into line with it.
        if (button == EDIT) setEditing(_foot->get_editMode());
        // The edit mode is not ended here. That happens when the saved member comes back, so the
        // changes remain on the page if saving fails.
        if (button == OK) raise(ON_OK_BUTTON_TRIGGERED, _edited);
        if (button == KICK) raise(ON_KICK_BUTTON_TRIGGERED, _member);
    }

    Ref<MemberVO> _member, _edited;
    LayoutGroup* _parts = _contentContainer->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
    Label *_name, *_title, *_artifactLevels;
    MemberFigures* _values;
    LayoutGroup *_artifact, *_rights;
    AssetLoadedImage* _artifactIcon;
};

// Derives from the plain Mediator, as there is nothing to read: the member comes with the change
// of page.
class MemberDetailScreenMediator : public Mediator {
    void onRegister() override {
        _view->on(MemberDetailScreen::ON_GO_TO_PROFILE_BUTTON_TRIGGERED, this,
                  [this](Ref<MemberVO> member) { _navigator->openPlayerProfileScreen(member->player_id); });
        _view->on(MemberDetailScreen::ON_OK_BUTTON_TRIGGERED, this,
                  [this](Ref<MemberVO> edited) { _alliance->updateMembers(edited); });
        _view->on(MemberDetailScreen::ON_KICK_BUTTON_TRIGGERED, this, &MemberDetailScreenMediator::askToKick);
        _signals->add(AllianceSignalMap::ON_UPDATE_MEMBERS_SUCCESS, this,
                      [this](Ref<MemberVO> saved) { _view->set_data(saved); });
    }

    // Nothing is sent until the player confirms. The callback holds its own reference to the
    // member, so it kicks the one that was asked about, even if the page has received other data
    // since. After success AllianceHolderMediator returns the window to the list of members.
    void askToKick(Ref<MemberVO> member) {
        _showDialog->dispatch(make<DialogData>(
            _gettext("Kick out player"), _gettext("Are you sure that you want to kick out this player?"),
            Callable<>(this, [=, this] { _alliance->kickPlayer(member->player_id); })));
    }

    Inject<AllianceModel> _alliance;
    Inject<AllianceSignalMap> _signals;
    Inject<MemberDetailScreen> _view;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ViewstateNavigator> _navigator;
};

void wireAllianceMemberScreens(Wiring& wiring) {
    wiring.holderScreen<OverviewMemberScreen, OverviewMemberScreenMediator>(ViewStates::ALLIANCE, Ids::MEMBERS);
    wiring.holderScreen<MemberDetailScreen, MemberDetailScreenMediator>(ViewStates::ALLIANCE, Ids::MEMBER);
}

}  // namespace korvadia
