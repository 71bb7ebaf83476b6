/*
 * Draws a main menu tile and handles taps on it. The renderer lays out the frame, button, caption
 * and badge, and showState() derives the lock and the badge from three things: the item, the
 * report counts and the alliance membership. The mediator feeds in the last two, first on
 * registering and then on each signal. It also decides where a tap leads: to an external page, to
 * a support ticket or to the item's own navigation target.
 */
#include "screens/menu/MainMenuItemRenderer.h"

#include "foundation/texts/StringCropper.h"
#include "messages/ExternalLinkSignals.h"
#include "messages/OpenSupportSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "server/GameWorldModel.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/SimpleBadge.h"

namespace korvadia {

MainMenuItemRenderer::MainMenuItemRenderer() : AbstractItemRenderer(make<AnchorLayout>()) {
    auto* const frame = add<AssetLoadedImage>("main_menu_frame");
    frame->set_touchable(false);
    // The tile takes the size of its frame image, and the positions below are worked out from it,
    // so this has to come first.
    resize(frame->get_width(), frame->get_height());

    _button = add<KorvaButton>("BACKGROUND_MAIN_MENU_BROWN BORDER_GOLD_THIN");
    _button->resize(scaled(124), scaled(116));
    _button->place(centredIn(get_width(), _button->get_width()), scaled(22));
    // The hit area is given in the button's own coordinates. For a button at (13, 22) it starts at
    // (-13, -22) and has the tile's full size, so a tap on the frame counts as well.
    _button->set_hitArea(Rect{-_button->get_x(), -_button->get_y(), get_width(), get_height()});
    _button->on(TRIGGERED, this, &MainMenuItemRenderer::onButtonTriggeredHandler);

    _caption = add<Label>("", "MULTILINE ALIGN_CENTER LEADING_SMALL_NEGATIVE BOLD");
    _caption->set_touchable(false);
    _caption->set_width(get_width() - scaled(30));
    _caption->anchor().centerX().centerY(scaled(62));

    _badge = add<SimpleBadge>();
    _badge->set_touchable(false);
    _badge->anchor().top(scaled(6)).right(scaled(10));
}

void MainMenuItemRenderer::addBadgeData(const ReportStatusData& status) {
    _status = status;
    showState();
}

void MainMenuItemRenderer::set_isPlayerInAlliance(bool isInAlliance) {
    _isPlayerInAlliance = isInAlliance;
    showState();
}

void MainMenuItemRenderer::show(const MainMenuItem& item) {
    _button->set_icon(make<AssetLoadedImage>(item.iconTextureId));
    // The caption has to be validated before its format is read. The format is kept from the first
    // item and put back for each later one, so a reused tile starts from the same format before
    // its text is cropped.
    _caption->validate();
    if (!_captionFormat) _captionFormat = _caption->get_textFormat();
    _caption->set_textFormat(_captionFormat);
    _caption->set_text(item.label);
    StringCropper::cropHeight(*_caption, scaled(55));
    showState();
}

// Called after each change of item, counts or membership, in whatever order they come. Without an
// item it does nothing, and show() catches up later with the values stored meanwhile.
void MainMenuItemRenderer::showState() {
    const auto item = get_item();
    if (!item) return;
    // Only the alliance forum needs a membership; the other tiles stay open to players without an
    // alliance.
    const bool isOpen = _isPlayerInAlliance || !item->leadsTo(ViewStates::ALLIANCE_FORUM);
    set_alpha(isOpen ? 1 : 0.65);
    _button->set_isEnabled(isOpen);
    _badge->set_amount(countFor(*item));
    _badge->set_visible(countFor(*item) > 0);
}

// Tiles other than the forum, messages and reports count 0, which hides their badge.
int MainMenuItemRenderer::countFor(const MainMenuItem& item) const {
    if (item.leadsTo(ViewStates::ALLIANCE_FORUM)) return _status.numberOfNewForumPosts;
    if (item.leadsTo(ViewStates::MESSAGES)) return _status.numberOfNewMessages;
    return item.leadsTo(ViewStates::REPORTS) ? _status.numberOfNewReports : 0;
}

class MainMenuItemRendererMediator : public Mediator {
    using Self = MainMenuItemRendererMediator;

    void onRegister() override {
        // The three signals share a handler that reads all counts afresh, so it doesn't matter
        // which of them fired.
        for (const auto count : {BadgesSignalMap::ON_ALLIANCE_FORUM_POSTS_BADGE_UPDATE,
                                 BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE, BadgesSignalMap::ON_REPORTS_BADGE_UPDATE})
            _badges->add(count, this, &Self::showCounts);
        _allianceChanged->add(this, &Self::showAlliance);
        _view->on(MainMenuItemRenderer::TAPPED, this, &Self::onTapped);
        // The signals only tell of later changes, so the present state is fetched once here.
        showCounts();
        showAlliance();
    }

    void showCounts() { _view->addBadgeData(_status->get_reportStatusData()); }
    void showAlliance() { _view->set_isPlayerInAlliance(_alliance->get_isInAlliance()); }

    void onTapped(Ref<MainMenuItem> item) {
        // The wiki and forum tiles carry a view state merely as a marker: their addresses come
        // from the world's data and are opened as external links.
        const std::string id = item->navigationTarget->get_viewstateId();
        if (id == ViewStates::EXTERNAL_BROWSER_PAGE_WIKI) return _openLink->dispatch(_gameWorld->wikiUrl);
        if (id == ViewStates::EXTERNAL_BROWSER_PAGE_FORUM) return _openLink->dispatch(_gameWorld->forumUrl);
        if (!item->leadsTo(ViewStates::SUPPORT_TOOL)) return _navigate->dispatch(item->navigationTarget);

        // Support is opened with an empty type of ticket and the main menu as its origin, instead
        // of through the tile's navigation target.
        const auto ticket = make<SupportTicketData>();
        ticket->set_ticketType(SupportTicketData::NONE);
        ticket->openedFrom = make<NavigationChain>(ViewStates::MAIN_MENU);
        _openSupport->dispatch(ticket);
    }

    Inject<AllianceModel> _alliance;
    Inject<BadgesSignalMap> _badges;
    Inject<GameWorldModel> _gameWorld;
    Inject<MainMenuItemRenderer> _view;
    Inject<NavigationSignal> _navigate;
    Inject<OpenExternalLinkFromDravenholtSignal> _openLink;
    Inject<OpenSupportSignal> _openSupport;
    Inject<ReportStatusModel> _status;
    Inject<UpdateAllianceInformationSignal> _allianceChanged;
};

void wireMainMenuItemRenderer(Wiring& wiring) { wiring.mediator<MainMenuItemRenderer, MainMenuItemRendererMediator>(); }

}  // namespace korvadia
