/*
 * Builds the question shown before unpublishing, so that the published list and the detail screen
 * share one wording.
 */
#pragma once

#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"

namespace korvadia {

inline Ref<DialogData> askToUnpublish(Callable<> onConfirm) {
    return make<DialogData>(_gettext("Unpublish report"), _gettext("Are you sure you want to unpublish this report?"),
                            std::move(onConfirm));
}

}  // namespace korvadia
