/*
 * Shows the player's conversations page by page, and lets several be marked as read or deleted at
 * once. The screen only builds the editable list; the mediator connects its buttons to the
 * messages model and the model's signals to the pager. Opening a conversation or writing a new
 * message hands the state of the list to the next screen as the way back. When the player returns,
 * read() restores the list from it before the pager starts.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ShowDialogSignal.h"
#include "models/mail/MessageNavigationTarget.h"
#include "models/mail/MessagesModel.h"
#include "screens/mail/DeletionQuestion.h"
#include "ui/WidgetTools.h"
#include "ui/editbars/EditableList.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/LeftList.h"
#include "ui/lists/Pager.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/text/CroppedLabel.h"

namespace korvadia {

class MessageListItemRenderer : public BaseMultiSelectInfiniteItemRenderer<ConversationHeader> {
public:
    MessageListItemRenderer()
        : BaseMultiSelectInfiniteItemRenderer(
              row({.gap = scaled(16), .padding = {scaled(12), scaled(16)}, .across = Align::center})) {
        _icon = add<AssetLoadedImage>("");
        auto* const texts = add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
        // The texts take the width that the icon leaves.
        texts->anchor().percentWidth(100);
        _sender = texts->add<CroppedLabel>("", "BOLD BLACK_TEXT NO_GLOW");
        _subject = texts->add<Label>("", "MULTILINE BLACK_TEXT NO_GLOW");
        _date = texts->add<Label>("", "SMALL_TEXT BLACK_TEXT NO_GLOW");
    }

private:
    void show(const ConversationHeader& conversation) override {
        showPicture(*_icon, conversation.get_iconTextureName());
        _sender->set_text(conversation.senderName);
        _subject->set_text(conversation.subject);
        _date->set_text(DateUtils::getColloquialDate(conversation.updatedAt));
    }

    AssetLoadedImage* _icon;
    Label *_sender, *_subject, *_date;
};

class MessageListScreen : public BaseOverlayFrameScreen {
public:
    MessageListScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(_gettext("Messages"));
        _messages->anchor().top(scaled(10)).sides(0).bottom(scaled(15));
        PagedList& list = _messages->get_list();
        list.set_layout(column({.gap = 1, .across = Align::stretch}));
        list.set_rowClass<MessageListItemRenderer>();
        list.set_emptyText(_gettext("There are currently no messages."));
    }

    EditableList& get_messages() const { return *_messages; }

private:
    // It is created before the constructor's body runs, which already sets it up. The additional
    // button is the one for a new message and raises OTHER_BUTTON.
    EditableList* const _messages = add<EditableList>(
        EditableList::Buttons{.canMark = true, .others = {"BACKGROUND_BLUE BORDER_GOLD_THIN ICON_NEW_MESSAGE"}});
};

class MessageListScreenMediator : public Mediator {
    using Chosen = EditableList::Items;
    using Signals = CommunicationSignalMap;

    void onRegister() override {
        EditableList& messages = _view->get_messages();
        _signals->add(Signals::ON_CONVERSATION_CONTAINER_LOADED, this,
                      [this](const ListPage& page) { _pager.show(page); });
        // The lambda may keep this reference after onRegister has returned, as it refers to the
        // view's list itself and not to the local name.
        _signals->add(Signals::ON_MESSAGES_MARKED_AS_READ, this, [&messages] {
            // Marking changes no row's place, so the rows are just updated where they are;
            // deleting goes through the pager instead.
            messages.get_list().updateListElements();
            messages.endEditing();
        });
        _signals->add(Signals::ON_DELETE_MESSAGES_SUCCESS, this,
                      [this](const Chosen& deleted) { _pager.remove(deleted); });
        messages.on(MessageListItemRenderer::TAPPED, this, [this](Ref<ConversationHeader> header) {
            _navigate->dispatch(MessageNavigationTarget::chain(header, wayBack()));
        });
        messages.on(EditableList::OTHER_BUTTON, this, [this] {
            // The model has to be prepared before the navigation, because the compose screen's
            // mediator reads the type and the header from it when it registers.
            _model->startNew();
            _navigate->to(ViewStates::COMPOSE_SCREEN, wayBack());
        });
        messages.on(EditableList::MARK, this, [this](const Chosen& chosen) {
            if (!chosen.empty()) _model->markMessagesAsRead(chosen);
        });
        messages.on(EditableList::DELETE, this, [this](const Chosen& chosen) {
            // Without this the player would be asked about deleting nothing.
            if (chosen.empty()) return;
            // The question is answered later, so the handler keeps its own copy of the chosen
            // conversations. A selection changed in the meantime has no effect on what is deleted.
            _showDialog->dispatch(askToDeleteMessages(static_cast<int>(chosen.size()),
                                                      {this, [this, chosen] { _model->deleteMessages(chosen); }}));
        });
        // The list is restored and the pager started just once, on the first navigation.
        _view->once(MessageListScreen::NAVIGATE, this, &MessageListScreenMediator::read);
    }

    void read(const Ref<NavigationChain>& way) {
        EditableList& messages = _view->get_messages();
        // This comes before the pager starts, so that the pager is given the restored list and not
        // an empty one.
        LeftList::reopen(messages.get_list(), *way);
        _pager.start(messages.get_list(), {this, [this](int offset) { _model->getMessageListWithOffset(offset); }});
        _pager.followNews(messages);
    }

    // Packs up the state of the list as it is at this moment, so it is called at each departure
    // and not stored. MessageScreenMediator later takes the rows out of it when a conversation has
    // been deleted.
    Ref<NavigationChain> wayBack() const {
        return LeftList::wayBack(ViewStates::COMMUNICATION_TAB_SCREEN, _view->get_messages().get_list());
    }

    Pager _pager;
    Inject<CommunicationSignalMap> _signals;
    Inject<MessageListScreen> _view;
    Inject<MessagesModel> _model;
    Inject<NavigationSignal> _navigate;
    Inject<ShowDialogSignal> _showDialog;
};

void wireMessageListScreen(Wiring& wiring) {
    wiring.screen<MessageListScreen, MessageListScreenMediator>(ViewStates::MESSAGES);
}

}  // namespace korvadia
