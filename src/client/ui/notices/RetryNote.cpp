/*
 * Swaps the contents of a page for a note with a retry button, and back. `standIn` remembers what
 * it hides and `stepAside` shows exactly that again, while the note's own visibility tells which
 * of the two states holds. A tap travels through the note's signal and its mediator to the signal
 * for reading again.
 */
#include "ui/notices/RetryNote.h"

#include <algorithm>

#include "core/Mediator.h"
#include "messages/ErrorSignals.h"
#include "ui/WidgetTools.h"

namespace korvadia {

RetryNote::RetryNote(const std::string& colour)
    : LayoutGroup(column({.gap = scaled(20), .padding = scaled(30), .across = Align::center})) {
    add<Label>(_gettext("This page could not be loaded."), "MULTILINE ALIGN_CENTER " + colour)
        ->anchor()
        .percentWidth(100);
    auto* const button = add<KorvaButton>(_gettext("Retry"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    button->on(TRIGGERED, this, [this] { retrySignal.dispatch(); });
    setShown(*this, false);
}

void RetryNote::standIn(const std::vector<DisplayObject*>& frame) {
    if (get_visible()) return;
    // The note must already be a child of the page.
    Container& page = *get_parent();
    for (int i = 0; i < page.numChildren(); ++i) {
        DisplayObject* const part = page.childAt(i);
        // Parts that were hidden before are not recorded, so they stay hidden afterwards. The note
        // itself is still invisible here and is skipped for the same reason.
        if (!part->get_visible() || std::ranges::find(frame, part) != frame.end()) continue;
        part->set_visible(false);
        _hidden.emplace_back(part);
    }
    set_visible(true);
}

void RetryNote::stepAside() {
    if (!get_visible()) return;
    set_visible(false);
    // Emptying the list leaves nothing old for the next `standIn`. The references keep parts alive
    // even if the page has dropped them.
    for (const auto& part : std::exchange(_hidden, {})) part->set_visible(true);
}

class RetryNoteMediator : public Mediator {
    void onRegister() override {
        _note->retrySignal.add(this, [this] { _readAgain->dispatch(); });
    }

    Inject<ReadAgainSignal> _readAgain;
    Inject<RetryNote> _note;
};

void wireRetryNote(Wiring& wiring) { wiring.mediator<RetryNote, RetryNoteMediator>(); }

}  // namespace korvadia
