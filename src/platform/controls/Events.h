#pragma once

#include "core/Event.h"
#include "core/Ref.h"

namespace korvadia {

// The events of controls. A handler that needs no value takes none.
inline constexpr EventId<Ref<Counted>> TRIGGERED{"triggered"};  // a tap; a row's event carries its item, and bubbles
inline constexpr EventId<> CHANGE{"change"};
inline constexpr EventId<> RESIZE{"resize"};
inline constexpr EventId<> BEGIN_INTERACTION{"beginInteraction"};  // the player starts to drag
inline constexpr EventId<> END_INTERACTION{"endInteraction"};      // and lets go, after the last change
inline constexpr EventId<> FOCUS_IN{"focusIn"};
inline constexpr EventId<> FOCUS_OUT{"focusOut"};

}  // namespace korvadia
