#pragma once

#include <string>

#include "core/Json.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// A conversation in a list. A new conversation has only the recipient's name, or several names with ";" between them.
struct ConversationHeader : AbstractItemRendererVO {
    static constexpr std::string_view STATUS_READ = "read", STATUS_NEW = "new", STATUS_ANSWERED = "answered";
    static constexpr std::string_view SYSTEM_MESSAGE_SENDER_NAME = "Korvadia";

    ConversationHeader() = default;
    explicit ConversationHeader(Json record);

    // Shortens a subject, as players may write long ones, so that it leaves room for the rest of a screen.
    static std::string shownSubject(const std::string& written);
    std::string get_iconTextureName() const;  // empty for an unknown status

    int id = 0;
    int updatedAt = 0;  // in seconds
    std::string subject;
    std::string status;  // a STATUS_…, from the player's point of view
    std::string senderName;
};

}  // namespace korvadia
