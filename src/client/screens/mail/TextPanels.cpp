/*
 * Registers the builders of the panels that the rich-text renderer shows for certain block codes.
 * The four invitation and application codes share buttonsFor() and differ in the events they hand
 * it, while scoreOf() shows a score above a player's name. A button press leaves as a bubbling
 * event with the block's id.
 */
#include "screens/mail/TextPanels.h"

#include "ui/Kit.h"
#include "ui/richtext/BBIconsTextFieldTextRenderer.h"
#include "widgets/alliance/DealRow.h"

namespace korvadia {

namespace {

using Codes = BBCodeTransformHelper;
using Renderer = BBIconsTextFieldTextRenderer;
using Panel = RecruitmentPanel;

// Without an accept event the buttons are no offer, and only END is wired. The handlers capture by
// copy because the parameters are gone by the time a button is pressed.
Ref<DisplayObject> buttonsFor(int id, std::optional<EventId<int>> accept, EventId<int> end) {
    const auto panel = make<LayoutGroup>(row({.along = Align::center, .across = Align::center}));
    auto* const buttons = panel->add<DealButtons>();
    buttons->set_isOffer(accept.has_value());
    if (accept) buttons->on(DealButtons::ACCEPT, buttons, [=] { buttons->bubble(*accept, id); });
    buttons->on(DealButtons::END, buttons, [=] { buttons->bubble(end, id); });
    return panel;
}

Ref<DisplayObject> scoreOf(const BBBlockVo& block) {
    const auto panel = make<LayoutGroup>(row({.padding = {scaled(8), 0}, .across = Align::stretch}));
    auto* const sheet = panel->add<LayoutGroup>(column({.along = Align::center, .across = Align::center}));
    // The sheet takes the full width of the row, so the centred labels sit in the middle of the
    // letter.
    sheet->anchor().percentWidth(100);
    sheet->set_background(ground("light_box_background"));
    sheet->add<Label>(block.get_score(), "BOLD LARGE_TEXT BLACK_TEXT NO_GLOW");
    sheet->add<Label>(block.get_playerName(), "BLACK_TEXT NO_GLOW");
    return panel;
}

}  // namespace

void wireTextPanels(Wiring&) {
    Renderer::enterPanel(Codes::KORVADIA_SCORE_IDENTIFIER, scoreOf);
    Renderer::enterPanel(Codes::INVITATION_IDENTIFIER, [](const BBBlockVo& block) {
        return buttonsFor(block.get_id(), Panel::ACCEPT_INVITATION, Panel::REJECT_INVITATION);
    });
    Renderer::enterPanel(Codes::APPLICATION_IDENTIFIER, [](const BBBlockVo& block) {
        return buttonsFor(block.get_id(), Panel::ACCEPT_APPLICATION, Panel::REJECT_APPLICATION);
    });
    // The empty braces become an empty optional: the player's own invitation can only be
    // withdrawn, not accepted.
    Renderer::enterPanel(Codes::OWN_INVITATION_IDENTIFIER,
                         [](const BBBlockVo& block) { return buttonsFor(block.get_id(), {}, Panel::WITHDRAW_INVITE); });
    Renderer::enterPanel(Codes::OWN_APPLICATION_IDENTIFIER, [](const BBBlockVo& block) {
        return buttonsFor(block.get_id(), {}, Panel::WITHDRAW_APPLICATION);
    });
}

}  // namespace korvadia
