/*
 * Lets the player write a new message, answer a conversation or forward one. The mediator reads
 * the type and the conversation from the messages model, and compose() fills and locks the fields
 * accordingly. While a recipient is typed, the last name goes out as a query and the proposals
 * appear under the field; an empty query ends this. Sending raises a Letter, from which the
 * mediator calls the model's method for the type, and the success signals end the writing.
 */
#include "device/Window.h"
#include "models/mail/MessagesModel.h"
#include "screens/mail/ProposalList.h"
#include "stage/Image.h"
#include "stage/Touch.h"
#include "widgets/links/TextEditorScreen.h"

namespace korvadia {

class MessageComposeScreen : public TextEditorScreen {
public:
    struct Letter {
        std::string recipient, subject, message;
    };
    static constexpr EventId<const Letter&> COMPOSE_SEND_MESSAGE{"COMPOSE_SEND_MESSAGE"};
    static constexpr EventId<> COMPOSE_CANCEL_NEW_MESSAGE{"COMPOSE_CANCEL_NEW_MESSAGE"};
    // with the beginning of a name; empty: no proposals are wanted any more
    static constexpr EventId<const std::string&> REQUEST_AUTO_COMPLETION{"REQUEST_AUTO_COMPLETION"};

    MessageComposeScreen()
        : TextEditorScreen(_gettext("New message"), {_gettext("Recipient"), _gettext("Subject")}, _gettext("Send")),
          _recipient(_fields[0]),
          _subject(_fields[1]) {
        _recipient->autoCorrect = false;
        const auto free = make<Quad>(1, 1);  // a tap beside the fields closes the proposals
        // At index 0 the quad lies behind everything else, so it gets just the touches that no
        // field or button takes.
        addChildAt(free, 0);
        free->set_alpha(0);
        free->anchor().fill();
        // The handler gets a plain pointer, since a Ref to the quad inside the quad's own handler
        // would keep it alive.
        free->on(TOUCH, this, [this, free = free.get()](const Touches& touches) {
            if (touches.on(*free, TouchPhase::ended)) endCompletion();
        });
        _proposals = add<ProposalList>();
        _proposals->anchor().top(0, _recipient).sides(scaled(20));

        _link->on(TRIGGERED, this, &MessageComposeScreen::endCompletion);
        _recipient->on(TextInput::TEXT_EDITED, this, [this] { raise(REQUEST_AUTO_COMPLETION, lastName()); });
        _recipient->on(TextInput::KEY_DOWN, this, [this](int key) {
            if (key == Key::Return) _proposals->takeOnly(lastName());
        });
        for (auto* field : {_subject, _text}) field->on(FOCUS_IN, this, &MessageComposeScreen::endCompletion);
        _proposals->on(AutoCompletionItemRenderer::TAPPED, this, &MessageComposeScreen::take);
    }

    // A new message leaves both fields open and takes at most the recipient from the header. A
    // reply locks and fills both. Forwarding locks and fills the subject but leaves the recipient
    // empty for the player to enter.
    void compose(std::string_view type, const ConversationHeader* header) {
        const bool isReply = type == "reply", isNew = type == "new";
        _topic = std::string(type);
        // The id and name set apart the topics of different conversations: a reply to conversation
        // 42 with Ann has the topic "reply42Ann", while a new message without a header has just
        // "new".
        if (header) _topic += std::to_string(header->id) + header->senderName;
        if (isReply) fix(*_recipient);
        if (!isNew) fix(*_subject);
        if (!header) return;
        if (type != "forward") _recipient->set_text(header->senderName);
        if (!isNew) _subject->set_text(header->subject);
    }
    std::string get_topic() const override { return _topic; }

    void set_autoCompletionProposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals) {
        _proposals->set_proposals(proposals);
    }

private:
    static void fix(FormStageText& field) {  // makes a field read-only
        field.set_isEnabled(false);
        // The player can't fill in a locked field, so it must not be demanded either.
        field.required = false;
        field.set_border("");
        field.setBackgroundColor(0xEADBB9);
    }
    // The name that the player is typing, the last of several that are separated by ";".
    std::string lastName() const {
        const std::string& names = _recipient->get_text();
        const auto semicolon = names.rfind(';');
        if (semicolon == names.npos) return names;
        // One space after the semicolon is skipped, so "Ann; Bo" gives "Bo". For "Ann;" the
        // comparison starts at the end of the text, which is allowed, and the result is empty.
        return names.substr(semicolon + (names.compare(semicolon + 1, 1, " ") == 0 ? 2 : 1));
    }

    // Takes over a proposed name. After a mouse click the player can go on typing.
    void take(const Ref<AutoCompletionResponseData>& proposal) {
        const std::string& names = _recipient->get_text();
        const auto semicolon = names.rfind(';');
        // This is a copy, made before set_text replaces the text. "Ann; Bo" with the proposal
        // "Bob" becomes "Ann;Bob", so a space after the last semicolon is dropped; with ";Bo"
        // there are no others and the result is "Bob".
        const std::string others = semicolon == names.npos ? "" : names.substr(0, semicolon);
        _recipient->set_text(others.empty() ? proposal->autoCompletionName
                                            : others + ";" + proposal->autoCompletionName);
        endCompletion();
        if (!_recipient->hasFocus()) awaitTyping();
    }
    void endCompletion() { raise(REQUEST_AUTO_COMPLETION, std::string()); }

    void submit() override {
        endCompletion();
        raise(COMPOSE_SEND_MESSAGE, Letter{_recipient->get_text(), _subject->get_text(), _text->get_text()});
    }
    void cancel() override { raise(COMPOSE_CANCEL_NEW_MESSAGE); }

    std::string _topic;
    FormStageText *const _recipient, *const _subject;
    ProposalList* _proposals;
};

class MessageComposeScreenMediator : public TextEditorMediator<MessageComposeScreen> {
    using Screen = MessageComposeScreen;
    using Signals = CommunicationSignalMap;

    void onRegister() override {
        TextEditorMediator::onRegister();
        // Without a type in the model, the letter counts as new.
        if (!_messages->composeType.empty()) _type = _messages->composeType;
        _header = _messages->get_selectedMessageVO();
        _view->compose(_type, _header.get());

        _view->on(Screen::COMPOSE_SEND_MESSAGE, this, &MessageComposeScreenMediator::send);
        _view->on(Screen::COMPOSE_CANCEL_NEW_MESSAGE, this,
                  [this] { _navigate->to(ViewStates::COMMUNICATION_TAB_SCREEN); });
        // The empty name is passed on like any other, as it is the sign that no proposals are
        // wanted any more.
        _view->on(Screen::REQUEST_AUTO_COMPLETION, this, [this](const std::string& name) {
            _completion->getProposalsForRecipient({std::string(AutoCompletionQueryData::PLAYER), name});
        });
        _proposals->add(this,
                        [this](const std::vector<Ref<AutoCompletionResponseData>>& proposals, std::string_view kind) {
                            if (kind == AutoCompletionSignal::RECIPIENT_DATA)
                                _view->set_autoCompletionProposals(proposals);
                        });
        for (const auto& sent : {Signals::ON_CREATE_MESSAGE_SUCCESS, Signals::ON_REPLY_MESSAGE_SUCCESS,
                                 Signals::ON_FORWARD_MESSAGE_SUCCESS})
            _signals->add(sent, this, &MessageComposeScreenMediator::endWriting);
    }

    // A reply needs just the conversation's id and the text, since its other fields are locked.
    // Both reply and forward read _header, which MessageScreenMediator puts into the model before
    // it opens this screen.
    void send(const Screen::Letter& letter) {
        if (_type == "new")
            _messages->create(letter.recipient, letter.subject, letter.message);
        else if (_type == "reply")
            _messages->reply(_header->id, letter.message);
        else
            _messages->forward(*_header, letter.message, letter.recipient);
    }

    std::string _type = "new";
    // the conversation to answer or forward. For a new letter it is null, or has only the recipient's name.
    Ref<ConversationHeader> _header;

    Inject<AutoCompletionModel> _completion;
    Inject<AutoCompletionSignal> _proposals;
    Inject<CommunicationSignalMap> _signals;
    Inject<MessagesModel> _messages;
};

void wireMessageComposeScreen(Wiring& wiring) {
    wiring.screen<MessageComposeScreen, MessageComposeScreenMediator>(ViewStates::COMPOSE_SCREEN);
}

}  // namespace korvadia
