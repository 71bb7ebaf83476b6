/*
 * Draws the rows of the forum's lists, one kind for forums and one for threads, on a shared base
 * with icons, a title and two labels. Each show() passes state icon and title to refreshData() and
 * then writes the two labels itself. A thread that is still loading keeps blank texts under a
 * waiting circle. If loading fails, showFailure() puts a message in the circle's place, and a tap
 * brings the circle back.
 */
#include "screens/forum/AllianceForumItemRenderers.h"

#include "foundation/dates/DateUtils.h"
#include "server/time/HeartbeatModel.h"
#include "stage/Image.h"
#include "ui/WidgetTools.h"
#include "ui/notices/LoadingCircle.h"

namespace korvadia {

namespace {

std::string elapsedSince(int seconds) {
    // The server's clock is in milliseconds, the forum's times are in seconds: a clock of 90,000
    // is compared as 90.
    return DateUtils::getRoughElapsedTime(difference(HeartbeatModel::currentServerTimeMs / 1000, seconds));
}

}  // namespace

AllianceForumBaseItemRenderer::AllianceForumBaseItemRenderer(const char* titleIcon)
    : SingleSelectRow(make<AnchorLayout>()) {
    _stateIcon = add<AssetLoadedImage>("closedscroll");
    _stateIcon->anchor().left(scaled(20)).centerY();
    _arrow = add<AssetLoadedImage>("arrow_flat_right");
    _arrow->anchor().right(scaled(40)).centerY();
    auto* const texts = add<LayoutGroup>(column({.padding = {scaled(32), 0, scaled(40), 0}, .across = Align::stretch}));
    // The right edge hangs on the arrow, so a long title wraps before it; the arrow has to be
    // created first.
    texts->anchor().left(scaled(120)).right(scaled(20), _arrow);
    auto* const heading = texts->add<LayoutGroup>(row({.gap = scaled(5), .across = Align::center}));
    _titleIcon = heading->add<AssetLoadedImage>(titleIcon);
    _title = heading->add<Label>("", "BOLD MULTILINE");
    _title->anchor().percentWidth(100);
    _title->allow(Flaw::rawText);
    _description = texts->add<Label>("", "MULTILINE");
    _extraInformation = texts->add<Label>("", "MULTILINE DARK_GRAY_TEXT");
    // On small screens scaled(2) could become 0, and the line would vanish without the lower limit
    // of 1.
    add<Quad>(1, std::max(1, scaled(2)), 0x9C6F2E)->anchor().sides(scaled(5)).bottom(0);
}

// The title icon has its meaning from the caller: it marks a hidden forum in one list and an
// important thread in the other.
void AllianceForumBaseItemRenderer::refreshData(const std::string& stateIcon, const std::string& title,
                                                bool hasTitleIcon) {
    showPicture(*_stateIcon, stateIcon);
    _title->set_text(title);
    setShown(*_titleIcon, hasTitleIcon);
}

void AllianceForumOverviewItemRenderer::show(const AllianceForumDetailData& forum) {
    refreshData(forum.isRead ? "openscroll" : "closedscroll", forum.title, forum.isHidden);
    _description->set_text(forum.forumDescription);
    setShown(*_description, !forum.forumDescription.empty());
    std::string sharing, names;
    // A comma is set only between two names, and empty names add nothing: "A", "" and "B" give "A,
    // B".
    for (const std::string& name : forum.sharedAllianceNames)
        names += (names.empty() || name.empty() ? "" : ", ") + name;
    if (!forum.isOwnAlliance && !forum.ownerAllianceName.empty())
        sharing = _gettext("Shared by %1s", forum.ownerAllianceName);
    else if (forum.isOwnAlliance && !names.empty())
        sharing = _gettext("Shared with %1s", names);
    // Stays empty for an own forum that is not shared, or when the owner's name is missing. The
    // label is then hidden, so the row has no blank line.
    _extraInformation->set_text(sharing);
    setShown(*_extraInformation, !sharing.empty());
}

AllianceForumWait::AllianceForumWait() : LayoutGroup(make<AnchorLayout>()) {
    _circle = add<LoadingCircle>();
    _circle->set_scale(0.6);
    _circle->anchor().center();
    _failure =
        add<Label>(_gettext("This could not be loaded. Tap here to try again."), "MULTILINE ALIGN_CENTER RED_TEXT");
    _failure->anchor().sides(0).centerY();
    set_isWaiting(true);
}

// Circle and message exclude each other, and the circle is animated only while it can be seen.
void AllianceForumWait::set_isWaiting(bool isWaiting) {
    _circle->set_visible(isWaiting);
    _circle->set_isAnimating(isWaiting);
    _failure->set_visible(!isWaiting);
}

AllianceForumThreadRenderer::AllianceForumThreadRenderer() : Row("red_exclamation"), _wait(add<AllianceForumWait>()) {
    _wait->anchor().sides(scaled(20)).centerY();
}

void AllianceForumThreadRenderer::showFailure() {
    _wait->set_isWaiting(false);
    // A space and not an empty text, so that the line keeps its height while "Loading..."
    // disappears.
    _description->set_text(" ");
}

void AllianceForumThreadRenderer::onTap() {
    // Shows the thread again before the base class handles the tap, which turns a failure message
    // back into the circle. A row may have no item, hence the first test.
    if (get_item() && get_item()->isLoading) show(*get_item());
    Row::onTap();
}

// A thread that is still loading is as high as one with a short text.
void AllianceForumThreadRenderer::show(const AllianceForumThreadDetailData& thread) {
    static constexpr const char* ICONS[2][2]{{"closedscroll", "openscroll"},
                                             {"lockedclosedscroll", "lockedopenscroll"}};
    const bool isLoading = thread.isLoading;
    // The first index is isClosed, the second isRead: a closed thread that has been read gets
    // ICONS[1][1], "lockedopenscroll".
    refreshData(ICONS[thread.isClosed][thread.isRead], isLoading ? " " : thread.title,
                thread.isImportant && !isLoading);
    setShown(*_wait, isLoading);
    _wait->set_isWaiting(isLoading);
    // Only made invisible, so that the texts, which are anchored to the arrow, stay where they
    // are.
    for (auto* part : {static_cast<DisplayObject*>(_stateIcon), _arrow}) part->set_visible(!isLoading);
    if (isLoading) {
        _description->set_text(_gettext("Loading..."));
        // Two blank lines stand in for the two that a loaded thread has here, the replies and the
        // last poster.
        return _extraInformation->set_text(" \n ");
    }
    _description->set_text(_gettext("By %1s", thread.originalPosterName) + _gettext(" - ") +
                           elapsedSince(thread.originalPostedAtInSeconds));
    _extraInformation->set_text(_ngettext("Reply: %s", "Replies: %s", thread.elementCount) + "\n" +
                                _gettext("Last by: %1s", thread.lastPosterName) + _gettext(" - ") +
                                elapsedSince(thread.lastPostedAtInSeconds));
}

}  // namespace korvadia
