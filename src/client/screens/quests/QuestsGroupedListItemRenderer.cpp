/*
 * Shows one quest of the list as a row with a picture, a title, a badge for its state and a short
 * description. The constructor builds the parts and show() fills them, leaving the badge to
 * showState(). The same row serves tutorial quests, whose description is markup, and other quests,
 * whose description is taken as it is. A quest that is satisfied or not enabled gets a fixed
 * sentence in place of its description.
 */
#include "screens/quests/QuestsGroupedListItemRenderer.h"

#include "core/Text.h"
#include "models/quests/TutorialQuest.h"
#include "stage/Markup.h"
#include "ui/WidgetTools.h"

namespace korvadia {

namespace {

// Leaves out the markup, as the text may be cut, and not within a tag.
std::string shortDescriptionOf(const IQuest& quest) {
    constexpr std::size_t most = 100;
    const auto* const tutorial = dynamic_cast<const TutorialQuest*>(&quest);
    const std::string text =
        tutorial
            ? readMarkup(tutorial->get_taskDescription().get_source(), TextFormatPool::getCalibriDefaultText()).text
            : quest.getDescription();
    // A text of 100 stays whole, while one of 101 is cut to its first 100 and gets three dots, so
    // the result can be 103 long.
    return textLength(text) > most ? textPart(text, 0, most) + "..." : text;
}

}  // namespace

QuestsGroupedListItemRenderer::QuestsGroupedListItemRenderer()
    : BaseSingleSelectItemRenderer(
          column({.gap = scaled(12), .padding = {scaled(12), scaled(30), 0, scaled(15)}, .across = Align::stretch})) {
    auto* const body = add<LayoutGroup>(row({.gap = scaled(15)}));
    auto* const frame = body->add<LayoutGroup>(row({.padding = scaled(8)}));
    frame->set_background(ground("queue_square_bg"));
    _image = frame->add<ImageWithBorder>();

    auto* const texts = body->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
    texts->anchor().percentWidth(100);
    auto* const head = texts->add<LayoutGroup>(row({.gap = scaled(10)}));
    _title = head->add<Label>("", "CALIBRI MULTILINE NO_GLOW BLACK_TEXT MEDIUM_TEXT BOLD");
    _title->anchor().percentWidth(100);
    _badge = head->add<LayoutGroup>(row({.padding = {scaled(4), scaled(14)}, .across = Align::center}));
    _status = _badge->add<Label>("", "CALIBRI SINGLELINE WHITE_TEXT SMALL_TEXT BOLD");
    _description = texts->add(glowText(TextFormatPool::getCalibriDefaultText()));
    _description->set_glowAmount(0);
    _description->set_wordWrap(true);
    add<AssetLoadedScale3Image>("ornament_scale_double3");
}

void QuestsGroupedListItemRenderer::show(const IQuest& quest) {
    set_name("quest-" + std::to_string(quest.get_id()));
    _image->set_imageTextureId(quest.getImageTextureId());
    _title->set_text(quest.getTitle());
    showState(quest);

    const bool isSatisfied = quest.getStatus() == QuestState::SATISFIED;
    // A satisfied quest doesn't count as being elsewhere, so the line about the reward wins even
    // when the quest isn't enabled.
    const bool isElsewhere = !quest.isEnabled() && !isSatisfied;
    _description->set_textFormat(TextFormatPool::getCalibriDefaultText(
        TextAlign::left, isElsewhere ? TextFormatPool::DARK_RED : TextFormatPool::INK));
    _description->set_text(isElsewhere   ? _gettext("This island quest is not active on this island.")
                           : isSatisfied ? _gettext("Collect your reward now")
                                         : shortDescriptionOf(quest));
}

void QuestsGroupedListItemRenderer::showState(const IQuest& quest) {
    const struct {
        std::string_view status;
        std::string text;
        const char* badge;
    } looks[]{
        {QuestState::RUNNING, _gettext("island quest state|Active"), "badge_running"},
        {QuestState::SATISFIED, _gettext("quest completed|Completed"), "badge_done"},
        {QuestState::VIABLE, _gettext("Open"), "badge_open"},
        {"unread", _gettext("Unread"), "badge_open"},
    };
    const std::string status = quest.getStatus();
    // Being unread goes before the quest's own state unless that is satisfied: an unread running
    // quest gets the badge "Unread", an unread satisfied one "Completed".
    const bool isUnread = !quest.get_isRead() && status != QuestState::SATISFIED;
    const auto look = std::ranges::find(looks, isUnread ? "unread" : status, [](auto& look) { return look.status; });
    // A state that has no entry in the table hides the badge. The return below is needed then,
    // because look stands at the end of the table and must not be read.
    setShown(*_badge, look != std::end(looks));
    if (!_badge->get_visible()) return;
    _status->set_text(look->text);
    _badge->set_background(make<AssetLoadedScale3Image>(look->badge));
}

}  // namespace korvadia
