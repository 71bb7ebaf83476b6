#include "core/Text.h"
#include "messages/LoadingUISignal.h"
#include "messages/ViewStates.h"
#include "models/mail/MessagesModel.h"
#include "screens/mail/ProposalList.h"
#include "stage/Image.h"
#include "stage/Touch.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/layouts/LayoutWithFallback.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

class MessageComposeScreen : public BaseOverlayFrameScreen {
public:
    struct Letter {
        std::string recipient, subject, message;
    };
    static constexpr EventId<const Letter&> COMPOSE_SEND_MESSAGE{"COMPOSE_SEND_MESSAGE"};
    static constexpr EventId<> COMPOSE_CANCEL_NEW_MESSAGE{"COMPOSE_CANCEL_NEW_MESSAGE"};
    static constexpr EventId<> OPEN_LINK_POPUP{"OPEN_LINK_POPUP"};
    static constexpr EventId<const std::string&> REQUEST_AUTO_COMPLETION{"REQUEST_AUTO_COMPLETION"};  // empty: no more

    MessageComposeScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(_gettext("New message"));
        auto* const free = add<Quad>(1, 1);  // a tap there closes the proposals
        free->set_alpha(0);
        free->anchor().fill();
        free->on(TOUCH, this, [this, free](const Touches& touches) {
            if (touches.on(*free, TouchPhase::ended)) endCompletion();
        });
        _recipient = addField(_gettext("Recipient"));
        _subject = addField(_gettext("Subject"));
        _text = addField(_gettext("Enter the text here"), true);
        auto* const link = add<KorvaButton>("", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_LINK_BB_CODE");
        link->set_name("Compose.link");
        link->set_width(scaled(93));
        auto* const buttons = add<LayoutGroup>(buttonRow(scaled(20)));
        addButton(*buttons, _gettext("Cancel"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON,
                  [this] { raise(COMPOSE_CANCEL_NEW_MESSAGE); });
        addButton(*buttons, _gettext("Send"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON, [this] { send(); });
        _proposals = add<ProposalList>();

        const double side = scaled(20), gap = scaled(12);
        _recipient->anchor().top(side).sides(side);
        link->anchor().top(gap, _recipient).right(side);
        _subject->anchor().top(gap, _recipient).left(side).right(gap, link);
        _text->anchor().top(gap, link).sides(side).bottom(gap, buttons);
        buttons->anchor().sides(side).bottom(side);
        _proposals->anchor().top(0, _recipient).sides(side);

        link->on(TRIGGERED, this, [this] {
            endCompletion();
            raise(OPEN_LINK_POPUP);
        });
        _recipient->on(TextInput::TEXT_EDITED, this, [this] { raise(REQUEST_AUTO_COMPLETION, lastName()); });
        for (auto* field : {_subject, _text}) field->on(FOCUS_IN, this, &MessageComposeScreen::endCompletion);
        _proposals->on(AutoCompletionItemRenderer::TAPPED, this, &MessageComposeScreen::take);
    }

    void compose(std::string_view type, const ConversationHeader* header) {
        const bool isReply = type == "reply", isNew = type == "new";
        if (isReply) fix(*_recipient);
        if (!isNew) fix(*_subject);
        if (!header) return;
        if (type != "forward") _recipient->set_text(header->senderName);
        if (!isNew) _subject->set_text(header->subject);
    }

    void set_autoCompletionProposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals) {
        _proposals->set_proposals(proposals);
    }
    void insertBBCode(const std::string& code) { _text->insertAtCursor(code); }

private:
    FormStageText* addField(std::string prompt, bool isMultiline = false) {
        auto* const field = add<FormStageText>(KorvaFormTheme::TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE, isMultiline);
        field->set_prompt(std::move(prompt));
        field->set_type(FormStageText::TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE);
        field->autoCorrect = field != _recipient;
        field->required = true;
        _form.add(field);
        return field;
    }
    static void fix(FormStageText& field) {  // it only tells
        field.set_isEnabled(false);
        field.required = false;
        field.set_border("");
        field.setBackgroundColor(0xEADBB9);
    }
    template <class Action>
    void addButton(LayoutGroup& buttons, std::string label, const char* style, Action action) {
        auto* const button = buttons.add<KorvaButton>(std::move(label), style);
        button->set_minWidth(scaled(190));
        button->on(TRIGGERED, this, std::move(action));
    }

    // Several names have ";" between them.
    std::string lastName() const {
        const std::string& names = _recipient->get_text();
        const auto semicolon = names.rfind(';');
        if (semicolon == names.npos) return names;
        return names.substr(semicolon + (names.compare(semicolon + 1, 1, " ") == 0 ? 2 : 1));
    }

    void take(const Ref<AutoCompletionResponseData>& proposal) {
        const std::string& names = _recipient->get_text();
        const auto semicolon = names.rfind(';');
        const std::string others = semicolon == names.npos ? "" : names.substr(0, semicolon);
        _recipient->set_text(others.empty() ? proposal->autoCompletionName
                                            : others + ";" + proposal->autoCompletionName);
        endCompletion();
    }
    void endCompletion() { raise(REQUEST_AUTO_COMPLETION, std::string()); }

    void send() {
        endCompletion();
        if (_form.check())
            raise(COMPOSE_SEND_MESSAGE, Letter{_recipient->get_text(), _subject->get_text(), _text->get_text()});
    }

    FormGroup _form;
    FormStageText *_recipient = nullptr, *_subject, *_text;
    ProposalList* _proposals;
};

class MessageComposeScreenMediator : public Mediator {
    using Screen = MessageComposeScreen;
    using Signals = CommunicationSignalMap;

    void onRegister() override {
        _loader->dispatch(false);
        if (!_messages->composeType.empty()) _type = _messages->composeType;
        _header = _messages->get_selectedMessageVO();
        _view->compose(_type, _header.get());

        _view->on(Screen::COMPOSE_SEND_MESSAGE, this, &MessageComposeScreenMediator::send);
        _view->on(Screen::COMPOSE_CANCEL_NEW_MESSAGE, this,
                  [this] { _navigate->to(ViewStates::COMMUNICATION_TAB_SCREEN); });
        _view->on(Screen::OPEN_LINK_POPUP, this,
                  [this] { _navigate->to(ViewStates::POPUP_SCREEN / "LinkBBCodeScreen"); });
        _view->on(Screen::REQUEST_AUTO_COMPLETION, this, [this](const std::string& name) {
            _completion->getProposalsForRecipient({std::string(AutoCompletionQueryData::PLAYER), name});
        });
        _proposals->add(this,
                        [this](const std::vector<Ref<AutoCompletionResponseData>>& proposals, std::string_view kind) {
                            if (kind == AutoCompletionSignal::RECIPIENT_DATA)
                                _view->set_autoCompletionProposals(proposals);
                        });
        _code->add(this, [this](const std::string& code) { _view->insertBBCode(code); });
        for (const auto& sent : {Signals::ON_CREATE_MESSAGE_SUCCESS, Signals::ON_REPLY_MESSAGE_SUCCESS,
                                 Signals::ON_FORWARD_MESSAGE_SUCCESS})
            _signals->add(sent, this, [this] { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); });
    }

    void send(const Screen::Letter& letter) {
        if (_type == "new")
            _messages->create(letter.recipient, letter.subject, letter.message);
        else if (_type == "reply")
            _messages->reply(_header->id, letter.message);
        else
            _messages->forward(_header->id, letter.message, letter.recipient);
    }

    std::string _type = "new";
    Ref<ConversationHeader> _header;  // none for some new messages

    Inject<AutoCompletionModel> _completion;
    Inject<AutoCompletionSignal> _proposals;
    Inject<CommunicationSignalMap> _signals;
    Inject<LinkBBCodeSignal> _code;
    Inject<LoadingUISignal> _loader;
    Inject<MessageComposeScreen> _view;
    Inject<MessagesModel> _messages;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
};

void wireMessageComposeScreen(Wiring& wiring) {
    wiring.screen<MessageComposeScreen, MessageComposeScreenMediator>(ViewStates::COMPOSE_SCREEN);
}

}  // namespace korvadia
