#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// A link in a text of this screen has opened what it leads to, and back leads to the text. None: one on the open page.
class TextLinkFollowedSignal : public Signal<Ref<NavigationChain>> {};

}  // namespace korvadia
