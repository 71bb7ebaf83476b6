/*
 * Packs a conversation's header and the way back to its list into one navigation chain, so that
 * whoever opens the message screen hands over both in a single object.
 */
#pragma once

#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/mail/ConversationHeader.h"

namespace korvadia {

// Leads to a conversation's screen. "Back" leads to the list.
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
