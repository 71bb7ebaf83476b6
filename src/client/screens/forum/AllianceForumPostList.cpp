/*
 * Shows a thread's posts as groups of a header, text pieces and a footer, on top of a flat
 * collection that loads its posts page by page. Changes to the flat collection are passed on as
 * changes to groups. Around an arriving page or a removal, note remembers a row near the view's
 * top and keep puts it back in its place. If the list was led to a post or to the end, settle
 * takes it there instead, once no scrolling is going on. _ledTo and _seen carry this state from
 * call to call.
 */
#include "screens/forum/AllianceForumPostList.h"

#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "foundation/dates/DateUtils.h"
#include "screens/forum/AllianceForumItemRenderers.h"
#include "ui/WidgetTools.h"
#include "ui/lists/PageLoader.h"
#include "ui/text/CroppedLabel.h"

namespace korvadia {

namespace {

using Post = AllianceForumPostDetailData;

// SIDE is the usual margin of the rows. SCROLL_BUTTON is the right margin of headers and footers,
// which keeps the date and the buttons clear of the scroll buttons that the thread screen lays
// over the list.
constexpr int SIDE = 20, SCROLL_BUTTON = 82;  // design sizes

// Presents the posts as groups of pieces. Only `getItemAt` has the post's page loaded; the other functions just look.
class HierarchicalCollectionAllianceThreadDataDescriptor : public GroupDescriptor {
    // The cast is unchecked: data must be the ListCollection that showPosts has put into the
    // GroupedCollection.
    static ListCollection& posts(Counted* data) { return static_cast<ListCollection&>(*data); }

    int getGroupCount(Counted* data) override { return posts(data).get_length(); }
    Ref<Counted> getHeader(Counted* data, int post) override { return posts(data).peekItemAt(post); }
    Ref<Counted> getFooter(Counted* data, int post) override { return posts(data).peekItemAt(post); }
    int getLength(Counted* data, int post) override {
        // Lengths may be asked for posts far from the view, so loading here could fetch pages that
        // nobody scrolls to. A post whose page is missing needs at least one placeholder piece,
        // since only asking for a piece loads the page.
        return static_cast<int>(as<Post>(posts(data).peekItemAt(post))->subTexts.size());
    }
    Ref<Counted> getItemAt(Counted* data, int post, int piece) override {
        return as<Post>(posts(data).getItemAt(post))->subTexts.at(piece);
    }
};

class AllianceForumPostHeaderRenderer : public AbstractItemRenderer<Post> {
public:
    AllianceForumPostHeaderRenderer()
        : AbstractItemRenderer(column({.padding = {0, 0, scaled(10), 0}, .across = Align::stretch})) {
        _band->set_background(ground("queue_title_bg"));
        _author->anchor().percentWidth(100);
    }

private:
    void show(const Post& post) override {
        // A loading post has no author or date worth showing. Without the check the date label
        // would format the placeholder's postedAt.
        _author->set_text(post.isLoading ? " " : post.playerName);
        _date->set_text(post.isLoading ? " " : DateUtils::getColloquialDate(post.postedAt));
    }

    LayoutGroup* _band = add<LayoutGroup>(row({.gap = scaled(10),
                                               .padding = {scaled(12), scaled(SCROLL_BUTTON), scaled(12), scaled(SIDE)},
                                               .across = Align::center}));
    Label* _author = _band->add<CroppedLabel>("", "BOLD YELLOW_TEXT");
    Label* _date = _band->add<Label>("", "SMALL_TEXT BEIGE_TEXT");
};

class AllianceForumSubTextRenderer : public AbstractItemRenderer<AllianceForumSubText> {
public:
    AllianceForumSubTextRenderer()
        : AbstractItemRenderer(column({.padding = {0, scaled(SIDE)}, .across = Align::stretch})), _links(*_text) {
        _text->allow(Flaw::rawText);
        // The link's action bubbles, so the screen's mediator hears it without knowing the row. It
        // also reads the event's target to find out which post the row belongs to.
        _text->on(TextFieldTextRendererLinkClickHelper::LINK, this,
                  [this](const std::string& action) { bubble(AllianceForumPostList::TEXT_LINK_TRIGGERED, action); });
    }

    // The list calls this on loaded rows as well. There _wait is hidden, so nothing is seen of it.
    void showFailure() { _wait->set_isWaiting(false); }

private:
    // Sets both children on each call, so that a row can change from placeholder to text and back,
    // and a failure shown earlier turns into waiting again.
    void show(const AllianceForumSubText& piece) override {
        setShown(*_wait, piece.isLoading);
        _wait->set_isWaiting(piece.isLoading);
        setShown(*_text, !piece.isLoading);
        _text->set_markup(piece.text);
    }

    // After a failure a tap loads the page again.
    bool takesTaps() const override { return get_item() && get_item()->isLoading; }
    void onTap() override {
        _wait->set_isWaiting(true);
        // Asking for the piece is what requests the page, through the descriptor's getItemAt; the
        // result itself isn't needed. The reference cast throws if the row's owner is not a
        // grouped list.
        dynamic_cast<BaseGroupedList&>(*_owner).get_dataProvider()->getItemAt(get_groupIndex(), get_itemIndex());
    }

    Label* _text = add<Label>("", "MULTILINE");
    AllianceForumWait* _wait = add<AllianceForumWait>();
    // Has to stay below _text: members are initialised in the order of their declaration, and the
    // constructor passes *_text to this one.
    TextFieldTextRendererLinkClickHelper _links;
};

class AllianceForumPostFooterRenderer : public AbstractItemRenderer<Post> {
public:
    AllianceForumPostFooterRenderer()
        : AbstractItemRenderer(row({.gap = scaled(10),
                                    .padding = {scaled(12), scaled(SCROLL_BUTTON), scaled(16), scaled(SIDE)},
                                    .across = Align::center})) {
        _edited->anchor().percentWidth(100);
        _edit = addButton("edit", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_EDIT", AllianceForumPostList::EDIT_POST);
        _delete =
            addButton("delete", "BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE", AllianceForumPostList::DELETE_POST);
    }

private:
    KorvaButton* addButton(const std::string& name, const char* style, EventId<Ref<Post>> event) {
        auto* const button = add<KorvaButton>("", style);
        button->set_name("Post." + name);
        button->set_width(scaled(90));
        // Reads the item at the moment of the tap, because the button is made in the constructor,
        // before the row has a post, and the row may later be given another one.
        button->on(TRIGGERED, this, [this, event] { bubble(event, get_item()); });
        return button;
    }

    void show(const Post& post) override {
        _edited->set_text(post.isEdited ? _gettext("Edited by %1s", post.lastEditedByPlayerName) + "\n" +
                                              DateUtils::getColloquialDate(post.lastEditedAt)
                                        : "");
        // While the page is loading both buttons stay hidden, whatever the placeholder's flags
        // say.
        setShown(*_edit, post.isEditAllowed && !post.isLoading);
        setShown(*_delete, post.isDeleteAllowed && !post.isLoading);
    }

    Label* _edited = add<Label>("", "MULTILINE SMALL_TEXT DARK_GRAY_TEXT");
    KorvaButton *_edit, *_delete;
};

}  // namespace

AllianceForumPostList::AllianceForumPostList() {
    set_rowClass<AllianceForumPostHeaderRenderer>(RowKind::header);
    set_rowClass<AllianceForumSubTextRenderer>();
    set_rowClass<AllianceForumPostFooterRenderer>(RowKind::footer);
    set_isSelectable(false);
    // A touch ends the lead; otherwise the next page would pull the list away from where the
    // player has moved it.
    on(BEGIN_INTERACTION, this, [this] { _ledTo = NOWHERE; });
    // During a glide keep doesn't settle, so a page that comes in then may shift the goal. This
    // brings the list to it when the glide is over.
    on(SCROLL_COMPLETE, this, &AllianceForumPostList::settle);
}

void AllianceForumPostList::showPosts(PageLoader& loader) {
    _posts = loader.get_dataProvider();
    const auto groups = make<GroupedCollection>(_posts, make<HierarchicalCollectionAllianceThreadDataDescriptor>());
    GroupedCollection* const all = groups.get();
    // The listeners hold a plain pointer. A Ref, stored in _posts, to a collection that is itself
    // built on _posts could keep both alive for good.
    _posts->itemAdded.add(all, [all](int post) { all->groupAdded.dispatch(post); });
    _posts->itemRemoved.add(all, [all](int post) { all->groupRemoved.dispatch(post); });
    _posts->itemUpdated.add(all, &GroupedCollection::updateGroupAt);
    // note has to measure before the new posts change the heights of the rows, and keep corrects
    // the position afterwards.
    loader.pageComing.add(this, &AllianceForumPostList::note);
    loader.pageCame.add(this, &AllianceForumPostList::keep);
    loader.pageFailed.add(this, [this] {
        // The cast gives null for headers, footers and a null row, and these are skipped.
        for (int row = 0; row < countRows(); ++row)
            if (auto* const piece = dynamic_cast<AllianceForumSubTextRenderer*>(rowAt(row))) piece->showFailure();
    });
    // Set last, when the listeners are in place, since showing the rows may already load a page.
    set_dataProvider(groups);
}

void AllianceForumPostList::removePost(const Post& post) {
    const int index = _posts->getItemIndex(&post);
    // The post may be missing here, for instance if the thread has been read anew since; then
    // nothing changes.
    if (index < 0) return;
    note();
    // If the remembered row belongs to this post, the header of the post that moves up to its
    // index takes over. A header 300 above the view's top gives -300 and becomes 0, so the next
    // post starts at the top; a header at 40 stays at 40.
    if (_seen && _seen->post == index) *_seen = {index, -1, std::max(0.0, placeInView(rowOf(index, -1)))};
    // Posts behind the removed one move up: with index 3, a remembered post 5 becomes 4.
    if (_seen && _seen->post > index) --_seen->post;
    // A lead to the removed post itself now means its successor. END and NOWHERE are negative, so
    // they are never changed here.
    if (_ledTo > index) --_ledTo;
    // Must come after the place of the post's header has been read, which needs the rows as they
    // were.
    _posts->removeItemAt(index);
    keep();
}

// Scroll positions

int AllianceForumPostList::get_firstPostInView() {
    const int row = firstInView();
    return row < 0 ? -1 : placeAt(row).group;
}

void AllianceForumPostList::beginAt(int post) {
    // The lead outlasts this call, so later pages bring the list back to this post until the
    // player scrolls.
    _ledTo = post;
    if (!std::isnan(get_givenHeight())) settle();  // without a height, the first page does this when it arrives
}

void AllianceForumPostList::goToBeginning() {
    // Position 0 remains the beginning however the heights change, so it needs no lead, unlike the
    // end.
    _ledTo = NOWHERE;
    glideTo(0);
}

void AllianceForumPostList::goToEnd() {
    // The maximum used for the glide can change when pages arrive. With END still set, settle then
    // goes on to the last row.
    _ledTo = END;
    glideTo(get_maxVerticalScrollPosition());
}

// Jumps close to the end and only glides the rest, so that no pages are loaded on the way.
void AllianceForumPostList::glideTo(double end) {
    const double stretch = get_view().height, at = get_verticalScrollPosition();
    // With a view 800 high, a list at 10000 that is to go to 0 jumps to 800 and glides from there.
    // At 300 it is already near enough and doesn't jump.
    set_verticalScrollPosition(std::clamp(at, end - stretch, end + stretch));
    scrollToPosition(NOT_SET, end, 0.5);
}

void AllianceForumPostList::onWheel(const Wheel& wheel, Event& event) {
    // Cleared before the base class scrolls, since a scroll that completes there would let settle
    // bring the list back.
    _ledTo = NOWHERE;
    BaseGroupedList::onWheel(wheel, event);
}

void AllianceForumPostList::note() {
    // Cleared first, so that without a row in view keep has nothing to return to.
    _seen.reset();
    int row = firstInView();
    if (row < 0) return;
    // A Spot names a header or a text piece, so a footer hands its role to the row below it, if
    // there is one: the header of the next post.
    if (placeAt(row).kind == Place::footer && row + 1 < countRows()) ++row;
    const Place place = placeAt(row);
    // If the top edge of piece 2 lies 150 above the view's top, the spot holds piece 2 and place
    // -150.
    _seen = {place.group, place.kind == Place::header ? -1 : place.index, placeInView(row)};
}

void AllianceForumPostList::keep() {
    // A running glide is not cut short by settle. Until it ends, the remembered row is held
    // instead.
    if (_ledTo != NOWHERE && !isScrolling()) return settle();
    if (_seen) returnToPlace(rowOf(_seen->post, _seen->piece), _seen->place);
}

void AllianceForumPostList::settle() {
    if (_ledTo == END) scrollToRow(countRows() - 1, 0);
    // A post beyond the current length is left for later: _ledTo keeps it, and the next page tries
    // again. Piece -1 and place 0 put its header at the view's top.
    if (_ledTo >= 0 && _ledTo < get_dataProvider()->get_length()) returnToPlace(rowOf(_ledTo, -1), 0);
}

}  // namespace korvadia
