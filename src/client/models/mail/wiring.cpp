/*
 * Registers the signals and the models of the mail, signals first, with the wiring that it is
 * given.
 */
#include "foundation/Wiring.h"

#include "models/mail/AutoCompletionModel.h"
#include "models/mail/MessagesModel.h"

namespace korvadia {

void wireMail(Wiring& wiring) {
    wiring.signal<AutoCompletionSignal>();
    wiring.signal<CommunicationSignalMap>();
    wiring.signal<LinkBBCodeSignal>();

    wiring.model<AutoCompletionModel>();
    wiring.model<MessagesModel>();
}

}  // namespace korvadia
