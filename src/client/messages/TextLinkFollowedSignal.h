#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// The player has followed a link in a text of this screen: back leads to the text again. Null: the text's screen is the
// one that was open in the overlay frame.
class TextLinkFollowedSignal : public Signal<Ref<NavigationChain>> {};

}  // namespace korvadia
