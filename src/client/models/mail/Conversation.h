#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// One post of a conversation.
struct Message : Counted {
    bool isSameAs(const Message& other) const {
        return createdAt == other.createdAt && author == other.author && text == other.text;
    }

    std::string author;
    std::string text;   // with its formatting codes
    int createdAt = 0;  // in seconds
    bool isOfGame = false, isOwnMessage = false;
    bool hasBeenRead = false;  // whether the partner has read it
};

struct Conversation : Counted {
    Conversation(Json record, std::string_view playerName);

    std::string subject;
    std::string conversationPartnerName;
    bool isSystemMessage;                   // nobody can answer it
    std::vector<Ref<Message>> messageList;  // the newest first
};

}  // namespace korvadia
