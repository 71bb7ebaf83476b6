#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// The player has followed a link in a text of this screen: back leads to the text again. Null: the text is on the page
// that is open.
class TextLinkFollowedSignal : public Signal<Ref<NavigationChain>> {};

}  // namespace korvadia
