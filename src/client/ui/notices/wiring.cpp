/*
 * Pairs each of the two notice views with its mediator class, in a single function that takes the
 * wiring to fill.
 */
#include "foundation/Wiring.h"
#include "ui/notices/ErrorNotificationMediator.h"
#include "ui/notices/LoadingUI.h"
#include "ui/notices/LoadingUIMediator.h"
#include "ui/notices/UIErrorNotification.h"

namespace korvadia {

void wireNotices(Wiring& wiring) {
    wiring.mediator<LoadingUI, LoadingUIMediator>();
    wiring.mediator<UIErrorNotification, ErrorNotificationMediator>();
}

}  // namespace korvadia
