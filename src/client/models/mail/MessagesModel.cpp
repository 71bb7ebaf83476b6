#include "models/mail/MessagesModel.h"

#include <algorithm>

#include "core/Text.h"
#include "models/player/PlayerModel.h"

namespace korvadia {

static JsonValue idsOf(const MessagesModel::Messages& messages) {
    JsonValue ids = JsonValue::array();
    for (const auto& message : messages) ids.append(as<ConversationHeader>(message)->id);
    return ids;
}

void MessagesModel::reset() {
    ReadingModel::reset();
    composeType.clear();
    _selectedMessageVO = nullptr;
}

void MessagesModel::startNew(const std::string& recipients) {
    composeType = "new";
    _selectedMessageVO = recipients.empty() ? nullptr : make<ConversationHeader>();
    if (_selectedMessageVO) _selectedMessageVO->senderName = recipients;
}

void MessagesModel::getMessageListWithOffset(int offset) {
    ask(ApiRequest("ApiMessages", "getList").with("status", "all").with("folder_id", 0).with("offset", offset),
        {this, [=, this](Json result) {
             std::vector<Ref<ConversationHeader>> headers;
             for (const Json record : result["messages"].items()) headers.push_back(make<ConversationHeader>(record));
             _signals->dispatch(CommunicationSignalMap::ON_CONVERSATION_CONTAINER_LOADED,
                                ListPage(headers, offset, result["elements_total"].integer()));
         }});
}

void MessagesModel::updateMessageData(int messageId) {
    ask(ApiRequest("ApiMessages", "get").with("messageId", messageId).with("offset", 0),
        {this, [this](Json result) {
             _signals->dispatch(CommunicationSignalMap::ON_UPDATE_MESSAGE_DATA_SUCCESS, readConversation(result));
         }});
}

Ref<Conversation> MessagesModel::readConversation(Json result) const {
    const auto player = _player->get_playerCredentials();
    return make<Conversation>(result, player ? player->playerName : "");
}

void MessagesModel::send(ApiRequest& order, EventId<> news) {
    give(order.onSuccess(this, [=, this](Json) { _signals->dispatch(news); }));
}

void MessagesModel::create(const std::string& recipient, const std::string& subject, const std::string& message) {
    send(ApiRequest("ApiMessages", "create")
             .with("recipients", recipient + "; ")
             .with("subject", subject)
             .with("message", replaceAll(message, "\r", "\n"))
             .with("captcha", ""),
         CommunicationSignalMap::ON_CREATE_MESSAGE_SUCCESS);
}

void MessagesModel::reply(int id, const std::string& answer) {
    send(ApiRequest("ApiMessages", "answerMessage").with("id", id).with("answer", answer),
         CommunicationSignalMap::ON_REPLY_MESSAGE_SUCCESS);
}

void MessagesModel::forward(int id, const std::string& text, const std::string& recipient) {
    send(ApiRequest("ApiMessages", "forward").with("id", id).with("text", text).with("recipients", recipient + "; "),
         CommunicationSignalMap::ON_FORWARD_MESSAGE_SUCCESS);
}

// His own letter is not new to him. Reading one that is would mark it as read.
void MessagesModel::lookForLetter(int since) {
    give(ApiRequest("ApiMessages", "getList")
             .with("status", "all")
             .with("folder_id", 0)
             .with("offset", 0)
             .onSuccess(this, [this, since](Json result) {
                 for (const Json record : result["messages"].items())
                     if (const ConversationHeader one(record);
                         one.updatedAt >= since && one.status != ConversationHeader::STATUS_NEW)
                         lookFor(one.id, since, CommunicationSignalMap::ON_CREATE_MESSAGE_SUCCESS);
             }));
}

void MessagesModel::lookFor(int id, int since, EventId<> news) {
    give(ApiRequest("ApiMessages", "get")
             .with("messageId", id)
             .with("offset", 0)
             .onSuccess(this, [=, this](Json result) {
                 const auto isHis = [&](auto& message) { return message->isOwnMessage && message->createdAt >= since; };
                 if (std::ranges::any_of(readConversation(result)->messageList, isHis)) _signals->dispatch(news);
             }));
}

void MessagesModel::markMessagesAsRead(const Messages& messages) {
    give(ApiRequest("ApiMessages", "markManyAsRead")
             .with("message_ids", idsOf(messages))
             .onSuccess(this, [=, this](Json) {
                 for (const auto& message : messages)
                     if (auto& status = as<ConversationHeader>(message)->status;
                         status != ConversationHeader::STATUS_ANSWERED)
                         status = ConversationHeader::STATUS_READ;
                 _signals->dispatch(CommunicationSignalMap::ON_MESSAGES_MARKED_AS_READ);
             }));
}

void MessagesModel::deleteMessages(const Messages& messages) {
    send(ApiRequest("ApiMessages", "delete").with("message_ids", idsOf(messages)),
         CommunicationSignalMap::ON_DELETE_MESSAGES_SUCCESS);
}

}  // namespace korvadia
