#include "core/Text.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
#include "messages/ViewStates.h"
#include "models/forum/AllianceForumModel.h"
#include "models/forum/AllianceForumNavigation.h"
#include "models/mail/AutoCompletionModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/layouts/LayoutWithFallback.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

// What the forum's three editors have in common: a text in which links can be put, and two buttons.
class AllianceForumPostBaseScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<> OPEN_LINK_POPUP{"OPEN_LINK_POPUP"};
    static constexpr EventId<> CANCEL{"AllianceForumEventConstants.CANCEL_NEW_THREAD"};

    void insertBBCode(const std::string& code) { _text->insertAtCursor(code); }

protected:
    explicit AllianceForumPostBaseScreen(std::string title) : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(std::move(title));
        _text = addField(_gettext("Enter the text here"), true);
        _link = add<KorvaButton>("", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_LINK_BB_CODE");
        _link->set_name("Editor.link");
        _link->set_width(scaled(93));
        _link->set_customTriggered(OPEN_LINK_POPUP);
        auto* const buttons = add<LayoutGroup>(buttonRow(scaled(20)));
        addButton(*buttons, _gettext("Cancel"), "BACKGROUND_RED", [this] { raise(CANCEL); });
        addButton(*buttons, _gettext("Save"), "BACKGROUND_BLUE", [this] {
            if (_form.check()) save();
        });

        const double side = scaled(20), gap = scaled(12);
        _link->anchor().top(side).right(side);
        _text->anchor().top(gap, _link).sides(side).bottom(gap, buttons);
        buttons->anchor().sides(side).bottom(side);
    }

    FormStageText* addField(std::string prompt, bool isMultiline = false) {
        auto* const field = add<FormStageText>(KorvaFormTheme::TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE, isMultiline);
        field->set_prompt(std::move(prompt));
        field->set_type(FormStageText::TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE);
        field->autoCorrect = true;
        field->required = true;
        _form.add(field);
        return field;
    }

    virtual void save() = 0;

    FormStageText* _text;
    KorvaButton* _link;

private:
    template <class Action>
    void addButton(LayoutGroup& buttons, std::string label, const std::string& ground, Action action) {
        auto* const button = buttons.add<KorvaButton>(std::move(label), ground + " BORDER_GOLD_THIN TEXT_COLOR_YELLOW");
        button->set_minWidth(scaled(190));
        button->on(TRIGGERED, this, std::move(action));
    }

    FormGroup _form;
};

class AllianceForumCreateThreadScreen : public AllianceForumPostBaseScreen {
public:
    static constexpr EventId<const AllianceForumCreateThreadData&> SUBMIT{"CREATE_NEW_THREAD"};

    AllianceForumCreateThreadScreen() : AllianceForumPostBaseScreen(_gettext("New thread")) {
        _threadTitle = addField(_gettext("Title"));
        _threadTitle->anchor().top(scaled(20)).sides(scaled(20));
        _link->anchor().top(scaled(12), _threadTitle);
        _isImportant->anchor().left(scaled(20)).right(scaled(12), _link).centerY(0, _link);
    }

private:
    void save() override {
        AllianceForumCreateThreadData thread;
        thread.forumId = get_navigationChain()->targetAs<AllianceForumNavigationTarget>()->allianceForumData->forumId;
        thread.title = _threadTitle->get_text();
        thread.message = _text->get_text();
        thread.isImportant = _isImportant->get_isCheckboxSelected();
        raise(SUBMIT, thread);
    }

    FormStageText* _threadTitle;
    CheckboxWithDescription* _isImportant = add<CheckboxWithDescription>(_gettext("Mark as important"));
};

class AllianceForumPostReplyScreen : public AllianceForumPostBaseScreen {
public:
    static constexpr EventId<const AllianceForumThreadReplyData&> SUBMIT{"THREAD_SUBMIT_REPLY"};

    AllianceForumPostReplyScreen() : AllianceForumPostBaseScreen(_gettext("Reply")) {}

private:
    void save() override {
        const auto target = get_navigationChain()->targetAs<AllianceForumThreadNavigationTarget>();
        AllianceForumThreadReplyData reply;
        reply.forumId = target->allianceForumThreadData->forumId;
        reply.threadId = target->allianceForumThreadData->threadId;
        reply.message = _text->get_text();
        raise(SUBMIT, reply);
    }
};

class AllianceForumPostEditScreen : public AllianceForumPostBaseScreen {
public:
    static constexpr EventId<const AllianceForumPostEditData&> SUBMIT{"AllianceForumEventConstants.THREAD_SUBMIT_EDIT"};

    AllianceForumPostEditScreen() : AllianceForumPostBaseScreen(_gettext("Edit")) {}

    void navigate(const Ref<NavigationChain>& chain) override {
        BaseOverlayFrameScreen::navigate(chain);
        _post = chain->targetAs<AllianceForumPostNavigationTarget>()->forumPostData;
        _text->set_text(_post->message);
    }

private:
    void save() override {
        AllianceForumPostEditData post = *_post;
        post.message = replaceAll(_text->get_text(), "\r", "\n");
        raise(SUBMIT, post);
    }

    Ref<AllianceForumPostDetailData> _post;
};

// Sends what an editor submits, and leaves it when that has been saved. Where saving twice would post it twice, a lost
// answer makes it `look` whether it stands.
template <class Screen, auto send, auto success, auto look = nullptr>
class AllianceForumPostMediator : public Mediator {
    void onRegister() override {
        _loader->dispatch(false);
        _view->on(Screen::OPEN_LINK_POPUP, this,
                  [this] { _navigate->to(ViewStates::POPUP_SCREEN / "LinkBBCodeScreen"); });
        _view->on(Screen::CANCEL, this, &AllianceForumPostMediator::goBack);
        _view->on(Screen::SUBMIT, this, [this](const auto& data) {
            ((*_forum).*send)(data);
            if constexpr (std::is_member_pointer_v<decltype(look)>)
                _lookAgain = [this, data] { ((*_forum).*look)(data, _openedAt); };
        });
        _readAgain->add(this, [this] {
            if (_lookAgain) _lookAgain();
        });
        _code->add(this, [this](const std::string& code) { _view->insertBBCode(code); });
        ((*_forum).*success).add(this, &AllianceForumPostMediator::goBack);
    }

    void goBack() { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); }

    const int _openedAt = toInt(HeartbeatModel::currentServerTimeMs / 1000);
    std::function<void()> _lookAgain;  // once he has saved
    Inject<AllianceForumModel> _forum;
    Inject<LinkBBCodeSignal> _code;
    Inject<LoadingUISignal> _loader;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<ReadAgainSignal> _readAgain;
    Inject<Screen> _view;
};

void wireAllianceForumEditors(Wiring& wiring) {
    using Forum = AllianceForumModel;
    using Ways = AllianceForumNavigationFactory;
    const auto enter = [&]<class Screen, auto... work>(std::string_view id) {
        wiring.screen<Screen, AllianceForumPostMediator<Screen, work...>>(ViewStates::OVERLAY_FRAME / id);
    };
    enter.operator()<AllianceForumCreateThreadScreen, &Forum::createNewThread, &Forum::createThreadSuccessSignal,
                     &Forum::lookForThread>(Ways::CREATE_THREAD);
    enter.operator()<AllianceForumPostReplyScreen, &Forum::replyToThread, &Forum::replySuccessSignal,
                     &Forum::lookForReply>(Ways::REPLY);
    enter.operator()<AllianceForumPostEditScreen, &Forum::editPost, &Forum::editSuccessSignal>(Ways::EDIT_POST);
}

}  // namespace korvadia
