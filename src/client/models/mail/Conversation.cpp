/*
 * Turns the server's answer about one conversation into its subject, its partner and the list of
 * its posts. What holds for the whole conversation is worked out first, because each post copies
 * the partner's read status from it.
 */
#include "models/mail/Conversation.h"

#include "core/Text.h"
#include "foundation/texts/Underscore.h"
#include "models/mail/ConversationHeader.h"

namespace korvadia {

static constexpr std::string_view GAME = ConversationHeader::SYSTEM_MESSAGE_SENDER_NAME;

Conversation::Conversation(Json record, std::string_view playerName) {
    const Json head = record["messageExtra"], partner = head["partner_name"];
    subject = ConversationHeader::shownSubject(head["subject"].text());
    isSystemMessage = !partner.flag() || partner.text() == GAME;
    conversationPartnerName = isSystemMessage ? GAME : partner.text();

    // The partner has one status for the whole conversation, so all posts get the same
    // hasBeenRead. Having answered counts as having read.
    const std::string status = record["partner_status"].text(), ownName = lowerCase(playerName);
    const bool isRead = status == ConversationHeader::STATUS_READ || status == ConversationHeader::STATUS_ANSWERED;
    for (const Json post : record["posts"].items()) {
        if (!post) continue;
        const auto& message = messageList.emplace_back(make<Message>());
        message->isOfGame = post["poster_id"].integer() == 0;
        message->author = post["name"].text(message->isOfGame ? std::string(GAME) : _gettext("Unknown"));
        message->text = post["text"].text();
        message->createdAt = post["created_at"].integer();
        // A post of the game is ruled out before the names are compared, and letter case doesn't
        // matter.
        message->isOwnMessage = !message->isOfGame && lowerCase(message->author) == ownName;
        message->hasBeenRead = isRead;
    }
}

}  // namespace korvadia
