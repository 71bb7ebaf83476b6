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

// Fields on paper, the last one a long text in which links can be put, and two buttons.
class TextEditorScreen : public BaseOverlayFrameScreen, public IAsksBeforeLeaving {
public:
    static constexpr EventId<> OPEN_LINK_POPUP{"OPEN_LINK_POPUP"};
    static constexpr EventId<> SENDING{"sendingText"};
    static constexpr EventId<const Callable<>&> DISCARD{"discardText"};  // with the way that he wants to go

    void insertBBCode(const std::string& code) { _text->insertAtCursor(code); }
    void awaitTyping();  // in the first field that is still empty

    Drafts::Texts get_texts() const;
    // The fields are as they should be. What the player writes now is his draft.
    void begin(const Drafts::Texts& draft);
    Drafts::Texts get_draft() const;  // none: he has changed nothing, or has no use for it any more
    void dropDraft() { _unchanged = get_texts(); }
    void leave(const Callable<>& way) override { get_draft().empty() ? way() : raise(DISCARD, way); }
    virtual std::string get_topic() const = 0;  // by which he finds the draft again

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
        if (_draft.isToBeChecked()) return way();  // he finds it here again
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
