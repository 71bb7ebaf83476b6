#pragma once

#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/mail/ConversationHeader.h"

namespace korvadia {

// A conversation's screen, from which the way back leads to its list.
struct MessageNavigationTarget : NavigationTarget {
    static Ref<NavigationChain> chain(Ref<ConversationHeader> header, Ref<INavigationObject> list) {
        auto target = make<MessageNavigationTarget>();
        target->header = std::move(header);
        auto chain = make<NavigationChain>(ViewStates::MESSAGE, target);
        chain->backNavigationObject = std::move(list);
        return chain;
    }

    Ref<ConversationHeader> header;
};

}  // namespace korvadia
