/*
 * Provides three editors for the forum: for a new thread, a reply and a changed post. Each screen
 * learns from its navigation target what it writes about, and on submit raises its own event with
 * the typed text and the ids. One mediator template serves them all; it passes the data to a
 * method of the model and ends the writing only on the matching success signal, not at the moment
 * of sending.
 */
#include "core/Text.h"
#include "models/forum/AllianceForumModel.h"
#include "models/forum/AllianceForumNavigation.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "widgets/links/TextEditorScreen.h"

namespace korvadia {

class AllianceForumPostBaseScreen : public TextEditorScreen {
public:
    static constexpr EventId<> CANCEL{"AllianceForumEventConstants.CANCEL_NEW_THREAD"};

protected:
    explicit AllianceForumPostBaseScreen(std::string title, const std::vector<std::string>& fields = {})
        : TextEditorScreen(std::move(title), fields, _gettext("Save")) {}

    void cancel() override { raise(CANCEL); }
};

class AllianceForumCreateThreadScreen : public AllianceForumPostBaseScreen {
public:
    static constexpr EventId<const AllianceForumCreateThreadData&> SUBMIT{"CREATE_NEW_THREAD"};

    AllianceForumCreateThreadScreen() : AllianceForumPostBaseScreen(_gettext("New thread"), {_gettext("Title")}) {
        // The checkbox already exists here, since its member initializer runs after the base class
        // is built and before this body.
        _isImportant->anchor().left(scaled(20)).right(scaled(12), _link).centerY(0, _link);
    }

    // The word in front keeps equal numbers apart: forum 7 gives "thread 7", a reply to thread 7
    // gives "answer 7" and an edit of post 7 gives "post 7".
    std::string get_topic() const override { return "thread " + std::to_string(get_forumId()); }

private:
    int get_forumId() const {
        return get_navigationChain()->targetAs<AllianceForumNavigationTarget>()->allianceForumData->forumId;
    }
    void submit() override {
        AllianceForumCreateThreadData thread;
        thread.forumId = get_forumId();
        // Index 0 is the field "Title", the only one that the constructor passes on.
        thread.title = _fields[0]->get_text();
        thread.message = _text->get_text();
        thread.isImportant = _isImportant->get_isCheckboxSelected();
        raise(SUBMIT, thread);
    }

    CheckboxWithDescription* _isImportant = add<CheckboxWithDescription>(_gettext("Mark as important"));
};

class AllianceForumPostReplyScreen : public AllianceForumPostBaseScreen {
public:
    static constexpr EventId<const AllianceForumThreadReplyData&> SUBMIT{"THREAD_SUBMIT_REPLY"};

    AllianceForumPostReplyScreen() : AllianceForumPostBaseScreen(_gettext("Reply")) {}

    std::string get_topic() const override { return "answer " + std::to_string(get_thread()->threadId); }

private:
    // Taken from the navigation target at each call, so the page must have been opened with a
    // thread target.
    Ref<AllianceForumThreadDetailData> get_thread() const {
        return get_navigationChain()->targetAs<AllianceForumThreadNavigationTarget>()->allianceForumThreadData;
    }
    void submit() override {
        AllianceForumThreadReplyData reply;
        reply.forumId = get_thread()->forumId;
        reply.threadId = get_thread()->threadId;
        reply.message = _text->get_text();
        raise(SUBMIT, reply);
    }
};

class AllianceForumPostEditScreen : public AllianceForumPostBaseScreen {
public:
    static constexpr EventId<const AllianceForumPostEditData&> SUBMIT{"AllianceForumEventConstants.THREAD_SUBMIT_EDIT"};

    AllianceForumPostEditScreen() : AllianceForumPostBaseScreen(_gettext("Edit")) {}

    void navigate(const Ref<NavigationChain>& chain) override {
        // get_topic() and submit() dereference _post, so it is set before the base class goes on
        // with the navigation.
        _post = chain->targetAs<AllianceForumPostNavigationTarget>()->forumPostData;
        _text->set_text(_post->message);
        BaseOverlayFrameScreen::navigate(chain);
    }
    std::string get_topic() const override { return "post " + std::to_string(_post->postId); }

private:
    void submit() override {
        // A copy, so the post that came with the navigation target keeps its old text if the
        // change is not accepted.
        AllianceForumPostEditData post = *_post;
        // Line breaks may come from the text field as carriage returns: "a\rb" is sent as "a\nb".
        post.message = replaceAll(_text->get_text(), "\r", "\n");
        raise(SUBMIT, post);
    }

    Ref<AllianceForumPostDetailData> _post;
};

// send is a pointer to a method of the model, success a pointer to one of its signals. Both are
// fixed at compile time, so a screen and the call it leads to are paired once, in the wiring.
template <class Screen, auto send, auto success>
class AllianceForumPostMediator : public TextEditorMediator<Screen> {
    void onRegister() override {
        TextEditorMediator<Screen>::onRegister();
        this->_view->on(Screen::CANCEL, this, &AllianceForumPostMediator::goBack);
        // The parameter is generic because each screen's SUBMIT carries a different data type.
        this->_view->on(Screen::SUBMIT, this, [this](const auto& data) { ((*_forum).*send)(data); });
        ((*_forum).*success).add(this, &AllianceForumPostMediator::endWriting);
    }

    Inject<AllianceForumModel> _forum;
};

void wireAllianceForumEditors(Wiring& wiring) {
    using Forum = AllianceForumModel;
    using Ways = AllianceForumNavigationFactory;
    // The work arguments go on to the mediator in order, so the sending method has to come before
    // the success signal. The screen cannot be deduced from the id, which is why the calls below
    // spell out operator().
    const auto enter = [&]<class Screen, auto... work>(std::string_view id) {
        wiring.screen<Screen, AllianceForumPostMediator<Screen, work...>>(ViewStates::OVERLAY_FRAME / id);
    };
    enter.operator()<AllianceForumCreateThreadScreen, &Forum::createNewThread, &Forum::createThreadSuccessSignal>(
        Ways::CREATE_THREAD);
    enter.operator()<AllianceForumPostReplyScreen, &Forum::replyToThread, &Forum::replySuccessSignal>(Ways::REPLY);
    enter.operator()<AllianceForumPostEditScreen, &Forum::editPost, &Forum::editSuccessSignal>(Ways::EDIT_POST);
}

}  // namespace korvadia
