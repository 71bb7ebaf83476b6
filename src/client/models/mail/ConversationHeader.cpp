/*
 * Fills a list entry from one record of the server and picks the icon for its status. Its subject
 * goes through the same shortening as that of an opened conversation.
 */
#include "models/mail/ConversationHeader.h"

#include "core/Pattern.h"
#include "core/Text.h"
#include "foundation/texts/StringUtils.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

// A partner id of 0 or less stands for the game, and then the record's own name is ignored.
ConversationHeader::ConversationHeader(Json record)
    : id(record["message_id"].integer()),
      updatedAt(record["updated_at"].integer()),
      subject(shownSubject(record["subject"].text())),
      status(record["own_status"].text()),
      senderName(record["partner_id"].integer() > 0 ? inOneLine(record["name"].text(_gettext("Unknown")))
                                                    : std::string(SYSTEM_MESSAGE_SENDER_NAME)) {}

std::string ConversationHeader::shownSubject(const std::string& written) {
    constexpr int longest = 120;
    // Blanks are replaced before the cut, so the limit applies to the text as it is shown.
    static const Pattern blanks("\\s+");
    return StringUtils::truncate(blanks.replace(written, " "), longest);
}

std::string ConversationHeader::get_iconTextureName() const {
    if (status == STATUS_READ) return "icon_message_opened";
    if (status == STATUS_NEW) return "icon_message_new";
    return status == STATUS_ANSWERED ? "icon_message_replied" : "";
}

}  // namespace korvadia
