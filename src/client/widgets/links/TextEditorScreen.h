#pragma once

#include <functional>

#include "core/Mediator.h"
#include "messages/ErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/mail/AutoCompletionModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

// Fields on paper, the last one a long text in which links can be put, and two buttons.
class TextEditorScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<> OPEN_LINK_POPUP{"OPEN_LINK_POPUP"};

    void insertBBCode(const std::string& code) { _text->insertAtCursor(code); }
    void awaitTyping();  // in the first field that is still empty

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

    FormGroup _form;
};

// Leaves the editor when its text has been sent. After a lost answer it looks whether the text stands, where sending it
// again would write it twice.
template <class Screen>
class TextEditorMediator : public Mediator {
protected:
    void onRegister() override {
        _view->on(TextEditorScreen::OPEN_LINK_POPUP, this,
                  [this] { _navigate->to(ViewStates::POPUP_SCREEN / "LinkBBCodeScreen"); });
        _code->add(this, [this](const std::string& code) { _view->insertBBCode(code); });
        _view->awaitTyping();
        _readAgain->add(this, [this] {
            if (_look) _look(_openedAt);
        });
    }

    void goBack() { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); }

    std::function<void(int since)> _look;  // once he has sent it
    Inject<NavigationSignal> _navigate;
    Inject<Screen> _view;

private:
    const int _openedAt = toInt(HeartbeatModel::currentServerTimeMs / 1000);
    Inject<LinkBBCodeSignal> _code;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
