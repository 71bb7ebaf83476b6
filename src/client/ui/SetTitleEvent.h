#pragma once

#include "controls/Value.h"
#include "core/Event.h"

namespace korvadia {

// A screen gives its frame a title by this event, a text or a control: `bubble(SetTitleEvent::SET_TITLE,
// _gettext("Reports"))`.
struct SetTitleEvent {
    static constexpr EventId<const Value&> SET_TITLE{"setTitle"};
};

}  // namespace korvadia
