#pragma once

#include "core/Mediator.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/mail/AutoCompletionModel.h"
#include "models/player/Drafts.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

// Text fields on paper, and two buttons. The last field is a long text, into which links can be put.
class TextEditorScreen : public BaseOverlayFrameScreen, public IAsksBeforeLeaving {
public:
    static constexpr EventId<> OPEN_LINK_POPUP{"OPEN_LINK_POPUP"};
    static constexpr EventId<> SENDING{"sendingText"};
    // carries the function that leads to where the player wants to go
    static constexpr EventId<const Callable<>&> DISCARD{"discardText"};

    void insertBBCode(const std::string& code) { _text->insertAtCursor(code); }
    void awaitTyping();  // gives the focus to the first empty field

    Drafts::Texts get_texts() const;
    // Call it when the fields are filled. From now on, what the player writes is kept as his draft.
    void begin(const Drafts::Texts& draft);
    Drafts::Texts get_draft() const;  // empty: the player has changed nothing, or has sent the text
    void dropDraft() { _unchanged = get_texts(); }
    void leave(const Callable<>& way) override { get_draft().empty() ? way() : raise(DISCARD, way); }
    virtual std::string get_topic() const = 0;  // the key under which the draft is kept

protected:
    // `fields` are the prompts of one-line fields above the text.
    TextEditorScreen(std::string title, const std::vector<std::string>& fields, const std::string& submit);

    virtual void submit() = 0;  // every required field has been filled
    virtual void cancel() = 0;

    std::vector<FormStageText*> _fields;
    FormStageText* _text;
    KorvaButton* _link;  // at the right, above the text

private:
    FormStageText* addField(std::string prompt, bool isMultiline);
    std::vector<FormStageText*> allFields() const;

    FormGroup _form;
    Drafts::Texts _unchanged;
};

// Leaves the editor when its text has been sent.
template <class Screen>
class TextEditorMediator : public Mediator {
protected:
    void onRegister() override {
        _view->on(TextEditorScreen::OPEN_LINK_POPUP, this,
                  [this] { _navigate->to(ViewStates::POPUP_SCREEN / "LinkBBCodeScreen"); });
        _view->on(TextEditorScreen::DISCARD, this, &TextEditorMediator::askToDiscard);
        _view->on(TextEditorScreen::NAVIGATE, this, [this] {
            if (!_draft.hasBegun())
                _view->begin(_draft.begin(_view->get_topic(), [this] { return _view->get_draft(); }));
        });
        _view->on(TextEditorScreen::SENDING, this, [this] { _draft.send(_view->get_texts()); });
        _code->add(this, [this](const std::string& code) { _view->insertBBCode(code); });
    }
    void onRemove() override { _draft.keep(); }

    void endWriting() {
        if (!_draft.isSent(_view->get_texts())) return;
        _view->dropDraft();
        goBack();
    }
    void goBack() { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); }

    Inject<NavigationSignal> _navigate;
    Inject<Screen> _view;

private:
    void askToDiscard(const Callable<>& way) {
        if (_draft.isToBeChecked()) return way();  // the player will find the draft here again
        _showDialog->dispatch(make<DialogData>(_gettext("Discard text"),
                                               _gettext("Do you really want to discard what you have written?"),
                                               Callable<>(this, [this, way] {
                                                   _view->dropDraft();
                                                   way();
                                               })));
    }

    Draft _draft;
    Inject<LinkBBCodeSignal> _code;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<ShowDialogSignal> _showDialog;
};

}  // namespace korvadia
