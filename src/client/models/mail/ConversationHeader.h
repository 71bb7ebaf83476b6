#pragma once

#include <string>

#include "core/Json.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// A conversation as a list has it. A new one has only a name, or several with ";" between them.
struct ConversationHeader : AbstractItemRendererVO {
    static constexpr std::string_view STATUS_READ = "read", STATUS_NEW = "new", STATUS_ANSWERED = "answered";
    static constexpr std::string_view SYSTEM_MESSAGE_SENDER_NAME = "Korvadia";

    ConversationHeader() = default;
    explicit ConversationHeader(Json record);

    // Players write it: however long it is, it leaves room for the rest of a screen.
    static std::string shownSubject(const std::string& written);
    std::string get_iconTextureName() const;  // none for an unknown status

    int id = 0;
    int updatedAt = 0;  // in seconds
    std::string subject;
    std::string status;  // for the player himself
    std::string senderName;
};

}  // namespace korvadia
