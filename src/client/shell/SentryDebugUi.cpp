/*
 * Lays out a test button with a label below it in a centred column. The button raises an event,
 * which the mediator connects directly to the debug model, so the view needs no knowledge of the
 * model.
 */
#include "shell/SentryDebugUi.h"

#include "server/errors/DebugModel.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/text/Label.h"

namespace korvadia {

SentryDebugUi::SentryDebugUi() : LayoutGroup(column({.across = Align::center})) {}

void SentryDebugUi::initialize() {
    LayoutGroup::initialize();
    add<KorvaButton>("Sentry Test", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)
        ->set_customTriggered(SENTRY_TEST_BUTTON_TRIGGERED);
    add<Label>("Press to dispatch test Sentry error", "YELLOW_TEXT SMALL_TEXT");
}

void SentryDebugUiMediator::onRegister() {
    _view->on(SentryDebugUi::SENTRY_TEST_BUTTON_TRIGGERED, &*_debug, &DebugModel::sendSentryTestError);
}

}  // namespace korvadia
