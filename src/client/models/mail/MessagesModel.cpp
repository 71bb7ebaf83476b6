/*
 * Reads the player's mail page by page or as one conversation, and gives the orders to write,
 * answer, forward, mark and delete. Each order carries a second request and a function that judges
 * its result, so that a lost answer can be settled by looking at the mail itself. Loading the list
 * raises _newestId, the mark above which a sent letter is recognized as new. Marking and deleting
 * first look at the newest page and drop what the player hasn't seen. Results reach the screens as
 * signals, not as return values.
 */
#include "models/mail/MessagesModel.h"

#include <algorithm>
#include <memory>
#include <ranges>
#include <set>

#include "core/Text.h"
#include "models/player/PlayerModel.h"
#include "server/errors/Errors.h"
#include "server/sync/CheckedOrders.h"

namespace korvadia {

static JsonValue idsOf(const MessagesModel::Messages& messages) {
    JsonValue ids = JsonValue::array();
    for (const auto& message : messages) ids.append(as<ConversationHeader>(message)->id);
    return ids;
}

static ApiRequest askForPage(int offset) {
    return ApiRequest("ApiMessages", "getList").with("status", "all").with("folder_id", 0).with("offset", offset);
}

static ApiRequest askForConversation(int id) {
    return ApiRequest("ApiMessages", "get").with("messageId", id).with("offset", 0);
}

// Finds a new letter of the player's in the list of conversations: it must be newer than all that were listed before.
// The letter itself isn't read, as that would mark an answer that has come meanwhile as read.
static ApiRequest::Find findLetter(const std::string& recipients, const std::string& subject, int newestId) {
    // One conversation with any of these names is proof enough. Names are compared trimmed and in
    // lower case, so "Anna; Ben" also finds "ben".
    std::set<std::string> names;
    for (const auto name : recipients | std::views::split(';'))
        names.insert(lowerCase(trimmed(std::string(name.begin(), name.end()))));
    // The search runs after this call has returned, so it holds copies. The subject is shortened
    // just as the header does it, or a long one would never match.
    return [=, subject = ConversationHeader::shownSubject(trimmed(subject))](Json page, int sentAt) {
        return std::ranges::any_of(page["messages"].items(), [&](Json record) {
            const ConversationHeader one(record);
            return one.id > newestId && one.updatedAt >= sentAt && one.subject == subject &&
                   names.contains(lowerCase(one.senderName));
        });
    };
}

void MessagesModel::reset() {
    ReadingModel::reset();
    composeType.clear();
    _selectedMessageVO = nullptr;
    // A higher id left from before the reset would make findLetter pass over new letters with
    // lower ids.
    _newestId = 0;
}

void MessagesModel::startNew(const std::string& recipients) {
    composeType = "new";
    // Without recipients the selection becomes null, which also drops a header left from an
    // earlier reply.
    _selectedMessageVO = recipients.empty() ? nullptr : make<ConversationHeader>();
    if (_selectedMessageVO) _selectedMessageVO->senderName = recipients;
}

void MessagesModel::getMessageListWithOffset(int offset) {
    ask(askForPage(offset), {this, [=, this](Json result) {
                                 std::vector<Ref<ConversationHeader>> headers;
                                 // The maximum only lets _newestId grow: after a page with id 90,
                                 // an older page with id 70 leaves it at 90.
                                 for (const Json record : result["messages"].items())
                                     _newestId = std::max(_newestId,
                                                          headers.emplace_back(make<ConversationHeader>(record))->id);
                                 _signals->dispatch(CommunicationSignalMap::ON_CONVERSATION_CONTAINER_LOADED,
                                                    ListPage(headers, offset, result["elements_total"].integer()));
                             }});
}

void MessagesModel::updateMessageData(int messageId) {
    using Signals = CommunicationSignalMap;
    const auto tell = [this](Json result) {
        _signals->dispatch(Signals::ON_UPDATE_MESSAGE_DATA_SUCCESS, readConversation(result));
    };
    // Each failure is reported, but only the server's refusal raises the extra signal, since a
    // broken connection says nothing about the conversation.
    const auto leave = [this](AError& error) {
        onApiRequestFail(error);
        if (error.is<APIResultError>()) _signals->dispatch(Signals::ON_CONVERSATION_REFUSED);
    };
    ask(askForConversation(messageId).onFailure(this, leave), {this, tell});
}

Ref<Conversation> MessagesModel::readConversation(Json result) const {
    // Without credentials the name is empty, and then no post that has an author's name counts as
    // the player's own.
    const auto player = _player->get_playerCredentials();
    return make<Conversation>(result, player ? player->playerName : "");
}

void MessagesModel::send(ApiRequest& order, EventId<> news) {
    give(order.onSuccess(this, [=, this](Json) { _signals->dispatch(news); }));
}

void MessagesModel::create(const std::string& recipient, const std::string& subject, const std::string& message) {
    // _newestId is read now, when the order is made. If the list is loaded later and already holds
    // the new letter, that can't raise the mark that the letter has to exceed.
    send(ApiRequest("ApiMessages", "create")
             .with("recipients", recipient + "; ")
             .with("subject", subject)
             .with("message", replaceAll(message, "\r", "\n"))
             .with("captcha", "")
             .provenBy(askForPage(0), findLetter(recipient, subject, _newestId)),
         CommunicationSignalMap::ON_CREATE_MESSAGE_SUCCESS);
}

void MessagesModel::reply(int id, const std::string& answer) {
    // An own post made at or after the time of sending proves the reply. Its text isn't compared.
    const auto find = [this](Json conversation, int sentAt) {
        return std::ranges::any_of(readConversation(conversation)->messageList, [&](auto& message) {
            return message->isOwnMessage && message->createdAt >= sentAt;
        });
    };
    send(ApiRequest("ApiMessages", "answerMessage")
             .with("id", id)
             .with("answer", answer)
             .provenBy(askForConversation(id), find),
         CommunicationSignalMap::ON_REPLY_MESSAGE_SUCCESS);
}

void MessagesModel::forward(const ConversationHeader& letter, const std::string& text, const std::string& recipient) {
    // The search expects the forwarded letter to carry the subject of the original, but the new
    // recipient's name.
    send(ApiRequest("ApiMessages", "forward")
             .with("id", letter.id)
             .with("text", text)
             .with("recipients", recipient + "; ")
             .provenBy(askForPage(0), findLetter(recipient, letter.subject, _newestId)),
         CommunicationSignalMap::ON_FORWARD_MESSAGE_SUCCESS);
}

// All three conditions are needed: a conversation that was already new when the player saw it,
// with an unchanged time, still counts as seen.
static bool hasUnseenLetter(const ConversationHeader& seen, Json newestPage) {
    return std::ranges::any_of(newestPage["messages"].items(), [&](Json record) {
        const ConversationHeader now(record);
        return now.id == seen.id && now.status == ConversationHeader::STATUS_NEW && now.updatedAt > seen.updatedAt;
    });
}

void MessagesModel::sendForSeen(const Messages& messages, void (MessagesModel::*order)(const Messages&)) {
    // The check and the order share this copy: the check removes conversations from it, and the
    // order then takes what is left. The caller's list stays as it is.
    const auto seen = std::make_shared<Messages>(messages);
    const auto isAnySeen = [seen](Json newestPage) {
        std::erase_if(*seen, [&](auto& one) { return hasUnseenLetter(*as<ConversationHeader>(one), newestPage); });
        // False when nothing is left. orderAbout reads the first conversation, so an order must
        // not be made for an empty list.
        return !seen->empty();
    };
    _checkedOrders->send(askForPage(0), isAnySeen, {this, [=, this] { (this->*order)(*seen); }});
}

// If the answer to such an order is lost, the newest page tells whether the conversations are gone. If one of them has
// got a letter since, another try would strike that, too: then it is left to the player.
static ApiRequest orderAbout(const MessagesModel::Messages& messages, std::string_view method) {
    const auto find = [=](Json page, int sentAt) -> Finding {
        const auto first = as<ConversationHeader>(messages.front());
        bool isListed = false;
        int oldest = 0;
        for (const Json record : page["messages"].items()) {
            const ConversationHeader now(record);
            const auto isSame = [&](auto& one) { return as<ConversationHeader>(one)->id == now.id; };
            // A change since the sending makes the finding a request instead of a yes or no.
            if (now.updatedAt >= sentAt && std::ranges::any_of(messages, isSame)) return askForPage(0);
            isListed |= now.id == first->id;
            // This relies on a page that begins with the newest, so the last record leaves the
            // oldest time here.
            oldest = now.updatedAt;
        }
        // Being absent proves something only if the conversation would have to be on this page. If
        // the page reaches back to 500, one from 700 that isn't listed is gone, while one from 400
        // may just be on a later page.
        return page && !isListed && first->updatedAt > oldest;
    };
    return ApiRequest("ApiMessages", method).with("message_ids", idsOf(messages)).provenBy(askForPage(0), find);
}

void MessagesModel::markSeenAsRead(const Messages& messages) {
    give(orderAbout(messages, "markManyAsRead").onSuccess(this, [=, this](Json) {
        // The headers are shared with the lists that hold them, so the new status shows there
        // without loading again. An answered one keeps its status, or it would lose its icon.
        for (const auto& message : messages)
            if (auto& status = as<ConversationHeader>(message)->status; status != ConversationHeader::STATUS_ANSWERED)
                status = ConversationHeader::STATUS_READ;
        _signals->dispatch(CommunicationSignalMap::ON_MESSAGES_MARKED_AS_READ);
    }));
}

void MessagesModel::deleteSeen(const Messages& messages) {
    // The list is captured by value because the answer comes after this call has returned, and the
    // listeners need to know which conversations to drop.
    give(orderAbout(messages, "delete").onSuccess(this, [=, this](Json) {
        _signals->dispatch(CommunicationSignalMap::ON_DELETE_MESSAGES_SUCCESS, messages);
    }));
}

}  // namespace korvadia
