/*
 * Shows one conversation with its posts, and lets the player reply, forward or delete it, follow
 * links and answer recruitment offers. The navigation brings the header, whose subject is shown at
 * once, while the posts follow when the model has loaded them. The screen raises events and the
 * mediator turns them into calls to the models. Success signals for deleting and for recruitment
 * lead back to the list, as does a refused conversation. _header is the state that most handlers
 * depend on, and it can be null.
 */
#include "messages/ShowDialogSignal.h"
#include "models/alliance/AllianceFinderModel.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/mail/MessageNavigationTarget.h"
#include "models/mail/MessagesModel.h"
#include "screens/mail/DeletionQuestion.h"
#include "screens/mail/MessageUiItemRenderer.h"
#include "screens/mail/TextPanels.h"
#include "ui/NewsWatch.h"
#include "ui/WaitingMediator.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/LayoutableDialog.h"
#include "ui/editbars/CaptionBar.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/LeftList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

class MessageScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<> REPLY{"replyToMessage"}, FORWARD{"forwardMessage"}, DELETE{"deleteMessage"};

    MessageScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(_gettext("Communication"));
        _subject->anchor().top(scaled(25)).sides(scaled(18));
        _posts->set_layout(column({.gap = scaled(12), .across = Align::stretch}));
        _posts->set_rowClass<MessageUiItemRenderer>();
        _posts->set_isSelectable(false);
        auto* const bar = add<CaptionBar>();
        bar->addButton("ICON_DELETE", _gettext("Delete"), DELETE, "BACKGROUND_RED BORDER_GOLD_THIN");
        _forward = bar->addButton("ICON_FORWARD", _gettext("Forward"), FORWARD);
        _reply = bar->addButton("ICON_REPLY", _gettext("Reply"), REPLY);
        // The posts fill the room between the subject and the bar, so the bar has to exist before
        // they are anchored.
        _posts->anchor().top(scaled(15), _subject).sides(scaled(18)).bottom(scaled(10), bar);
        bar->anchor().sides(scaled(10)).bottom(scaled(10));
    }

    void set_subject(const std::string& subject) { _subject->set_text(subject); }
    void set_conversation(const Conversation& conversation) {
        set_subject(conversation.subject);
        // System messages can be deleted but not answered or forwarded. The button's parent is
        // hidden, so that its caption goes with it.
        for (auto* button : {_forward, _reply}) setShown(*button->get_parent(), !conversation.isSystemMessage);
        _posts->refresh(conversation.messageList);
    }

private:
    Label* _subject = add<Label>("", "BOLD MULTILINE LARGE_TEXT BLACK_TEXT ALIGN_CENTER NO_GLOW");
    BaseList* _posts = add<BaseList>();
    KorvaButton *_forward, *_reply;
};

class MessageScreenMediator : public WaitingMediator<Mediator> {
    using Signals = CommunicationSignalMap;

    void onRegister() override {
        // This can happen more than once, so each navigation replaces the header.
        _view->on(MessageScreen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            _header = chain->targetAs<MessageNavigationTarget>()->header;
            if (_header) _view->set_subject(_header->subject);
            // The header is looked up when this runs, not when it is created, so it asks for
            // whichever conversation is current by then.
            const auto read = [this] {
                if (_header) _messages->updateMessageData(_header->id);
            };
            waitFor(read, Waiting::UNSEEN);
        });
        _view->on(MessageScreen::REPLY, this, [this] { compose("reply"); });
        _view->on(MessageScreen::FORWARD, this, [this] { compose("forward"); });
        _view->on(MessageScreen::DELETE, this, [this] {
            // One header stands for the whole conversation, hence the count of 1 and the wording
            // for a single message.
            if (_header)
                _showDialog->dispatch(askToDeleteMessages(1, {this, [this] { _messages->deleteMessages({_header}); }}));
        });
        _view->on(MessageUiItemRenderer::TEXT_LINK_TRIGGERED, this, [this](const std::string& action) {
            _links->performActionFrom(action, _view->get_navigationChain());
        });
        _signals->add(Signals::ON_UPDATE_MESSAGE_DATA_SUCCESS, this,
                      [this](const Ref<Conversation>& conversation) { _view->set_conversation(*conversation); });
        _signals->add(Signals::ON_DELETE_MESSAGES_SUCCESS, this, &MessageScreenMediator::onDeleted);
        _signals->add(Signals::ON_CONVERSATION_REFUSED, this, &MessageScreenMediator::returnToList);
        // what is read under the question whether to delete would count as seen
        const auto isReady = [this] { return _header && hasAnswer() && !LayoutableDialog::isAnyOpen(); };
        // The header can be read without a test here, because isReady has already demanded it.
        _news.start(isReady, [this] { _messages->updateMessageData(_header->id); });
        answerRecruitment();
    }

    // Sends the player's answer to an invitation or application. When the server has accepted it, the list opens.
    void answerRecruitment() {
        using Finder = AllianceFinderSignalMap;
        using Alliance = AllianceSignalMap;
        using Panel = RecruitmentPanel;
        // The first three answers are given as a player and go to the finder model; the other
        // three are given for the alliance and go to the alliance model. Their successes come back
        // through two separate signal maps.
        _view->on(Panel::ACCEPT_INVITATION, this, [this](int id) { _finder->acceptInvitation(id); });
        _view->on(Panel::REJECT_INVITATION, this, [this](int id) { _finder->rejectInvitation(id); });
        _view->on(Panel::WITHDRAW_APPLICATION, this, [this](int id) { _finder->withdrawApplication(id); });
        _view->on(Panel::ACCEPT_APPLICATION, this, [this](int id) { _alliance->acceptPlayerApplication(id); });
        _view->on(Panel::REJECT_APPLICATION, this, [this](int id) { _alliance->rejectPlayerApplication(id); });
        _view->on(Panel::WITHDRAW_INVITE, this, [this](int id) { _alliance->withdrawPlayerInvitation(id); });
        for (const auto& news : {Finder::ON_ACCEPT_INVITATION_SUCCESS, Finder::ON_REJECT_INVITATION_SUCCESS,
                                 Finder::ON_APPLICATION_WITHDRAW_SUCCESS})
            _finderSignals->add(news, this, &MessageScreenMediator::returnToList);
        for (const auto& news :
             {Alliance::ON_ACCEPT_PLAYER_APPLICATION_SUCCESS, Alliance::ON_REJECT_PLAYER_APPLICATION_SUCCESS,
              Alliance::ON_WITHDRAW_PLAYER_INVITE_SUCCESS})
            _allianceSignals->add(news, this, &MessageScreenMediator::returnToList);
    }

    // Hands the conversation to the compose screen through the model. Type and header must be set
    // before the navigation, as that screen's mediator reads them when it registers. The type has
    // to be one of the words that MessageComposeScreen::compose compares with.
    void compose(const char* type) {
        if (!_header) return;
        _messages->composeType = type;
        _messages->set_selectedMessageVO(_header);
        _navigate->to(ViewStates::COMPOSE_SCREEN, _view->get_navigationChain());
    }
    // The way back holds the rows of the list that the player came from. The deleted conversation
    // is taken out of them, so that it doesn't turn up again when the list is restored. If no rows
    // were kept, going back is all there is to do.
    void onDeleted() {
        const auto list = as<NavigationChain>(_view->get_backNavigationObject());
        if (const auto rows = list->targetAs<LeftList>()->rows) rows->removeItem(_header.get());
        returnToList();
    }
    // the list keeps its scroll position
    void returnToList() { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); }

    Ref<ConversationHeader> _header;
    NewsWatch _news;
    Inject<AllianceFinderModel> _finder;
    Inject<AllianceFinderSignalMap> _finderSignals;
    Inject<AllianceModel> _alliance;
    Inject<AllianceSignalMap> _allianceSignals;
    Inject<CommunicationSignalMap> _signals;
    Inject<HtmlTextLinkHelper> _links;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<MessageScreen> _view;
    Inject<MessagesModel> _messages;
    Inject<NavigationSignal> _navigate;
    Inject<ShowDialogSignal> _showDialog;
};

void wireMessageScreen(Wiring& wiring) { wiring.screen<MessageScreen, MessageScreenMediator>(ViewStates::MESSAGE); }

}  // namespace korvadia
