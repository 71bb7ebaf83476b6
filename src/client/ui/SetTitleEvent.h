#pragma once

#include "controls/Value.h"
#include "core/Event.h"

namespace korvadia {

// How a screen gives its frame a title, a text or a control: `bubble(SetTitleEvent::SET_TITLE, _gettext("Reports"))`.
struct SetTitleEvent {
    static constexpr EventId<const Value&> SET_TITLE{"setTitle"};
};

}  // namespace korvadia
