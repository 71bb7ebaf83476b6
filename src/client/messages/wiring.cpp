/*
 * Registers a group of the client's signals with the Wiring object, one call for each type.
 * Nothing is dispatched here and no state is kept; SoundSignal, for instance, is only made known
 * here, while the academy's model injects and dispatches it.
 */
#include "foundation/Wiring.h"
#include "messages/ActivateMainMenuSignal.h"
#include "messages/Announcements.h"
#include "messages/ChangeLanguageSignal.h"
#include "messages/LoadingUISignal.h"
#include "messages/MoreIsUnreadSignal.h"
#include "messages/NavigationObject.h"
#include "messages/OpenSupportSignal.h"
#include "messages/SideBarSignals.h"
#include "messages/SoundSignal.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ToastNotificationSignal.h"

namespace korvadia {

// Some of these types, such as UnaskedSignal and NowOrNeverSignal, have no header of their own
// name above; they come in through the other headers.
void wireMessages(Wiring& wiring) {
    wiring.signal<ActivateMainMenuSignal>();
    wiring.signal<ChangeLanguageSignal>();
    wiring.signal<LoadingUISignal>();
    wiring.signal<MoreIsUnreadSignal>();
    wiring.signal<NowOrNeverSignal>();
    wiring.signal<OpenSupportSignal>();
    wiring.signal<PopUpScreensRestSignal>();
    wiring.signal<ScreenInitializedSignal>();
    wiring.signal<SideBarIconSignalMap>();
    wiring.signal<SoundSignal>();
    wiring.signal<TextLinkFollowedSignal>();
    wiring.signal<ToastNotificationSignal>();
    wiring.signal<UnaskedSignal>();
    wiring.signal<HappeningIconClickedSignal>();
    wiring.signal<ToggleEventIconSignal>();
}

}  // namespace korvadia
