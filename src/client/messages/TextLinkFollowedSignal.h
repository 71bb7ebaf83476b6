#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// A link in a text of this screen has opened what it leads to.
class TextLinkFollowedSignal : public Signal<Ref<NavigationChain>> {};

}  // namespace korvadia
