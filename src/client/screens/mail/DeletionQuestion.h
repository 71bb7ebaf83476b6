/*
 * Builds the question put before messages are deleted, worded for one or several by count; nothing
 * is deleted here, as onConfirm carries the caller's action.
 */
#pragma once

#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"

namespace korvadia {

inline Ref<DialogData> askToDeleteMessages(int count, Callable<> onConfirm) {
    return make<DialogData>(_ngettext("Delete message", "Delete messages", count),
                            _ngettext("Are you sure you want to delete this message?",
                                      "Are you sure you want to delete these messages?", count),
                            std::move(onConfirm));
}

}  // namespace korvadia
