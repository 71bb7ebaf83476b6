#pragma once

#include "core/SignalMap.h"
#include "models/mail/Conversation.h"
#include "models/mail/ConversationHeader.h"
#include "server/sync/ReadingModel.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

class CheckedOrders;
class PlayerModel;

class CommunicationSignalMap : public ASignalMap {
public:
    static constexpr EventId<const ListPage&> ON_CONVERSATION_CONTAINER_LOADED{"ON_CONVERSATION_CONTAINER_LOADED"};
    static constexpr EventId<Ref<Conversation>> ON_UPDATE_MESSAGE_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_MESSAGE_DATA_SUCCESS"};
    static constexpr EventId<> ON_CONVERSATION_REFUSED{"conversationRefused"};  // another device may have deleted it
    static constexpr EventId<> ON_MESSAGES_MARKED_AS_READ{"com.dravenholt.korvadia.signal.ON_MESSAGES_MARKED_AS_READ"};
    static constexpr EventId<const std::vector<Ref<AbstractItemRendererVO>>&> ON_DELETE_MESSAGES_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_DELETE_MESSAGES_SUCCESS"};
    static constexpr EventId<> ON_CREATE_MESSAGE_SUCCESS{"com.dravenholt.korvadia.signal.ON_CREATE_MESSAGE_SUCCESS"};
    static constexpr EventId<> ON_REPLY_MESSAGE_SUCCESS{"com.dravenholt.korvadia.signal.ON_ANSWER_MESSAGE_SUCCESS"};
    static constexpr EventId<> ON_FORWARD_MESSAGE_SUCCESS{"com.dravenholt.korvadia.signal.ON_FORWARD_MESSAGE_SUCCESS"};
};

// The player's mail: reads the list of conversations and each conversation, and sends what he writes.
class MessagesModel : public ReadingModel {
public:
    using Messages = std::vector<Ref<AbstractItemRendererVO>>;  // conversations that were selected in a list

    void reset();

    void getMessageListWithOffset(int offset = 0);
    void updateMessageData(int messageId);

    // `recipient` may contain several names with ";" between them.
    void create(const std::string& recipient, const std::string& subject, const std::string& message);
    void reply(int id, const std::string& answer);
    void forward(const ConversationHeader& letter, const std::string& text, const std::string& recipient);
    // These two leave out a conversation that has got a letter since, as the player hasn't seen it.
    void markMessagesAsRead(const Messages& messages) { sendForSeen(messages, &MessagesModel::markSeenAsRead); }
    void deleteMessages(const Messages& messages) { sendForSeen(messages, &MessagesModel::deleteSeen); }

    void startNew(const std::string& recipients = {});  // prepares a new letter for the compose screen

    // What the player will write on the compose screen: "new", "reply" or "forward".
    std::string composeType;
    // The conversation for the compose screen: the one to answer or forward, or a new one with the recipients' names.
    const Ref<ConversationHeader>& get_selectedMessageVO() const { return _selectedMessageVO; }
    void set_selectedMessageVO(Ref<ConversationHeader> header) { _selectedMessageVO = std::move(header); }

private:
    Ref<Conversation> readConversation(Json result) const;
    void send(ApiRequest& order, EventId<> news);
    void sendForSeen(const Messages& messages, void (MessagesModel::*order)(const Messages&));
    void markSeenAsRead(const Messages& messages);
    void deleteSeen(const Messages& messages);

    Inject<CheckedOrders> _checkedOrders;
    Inject<CommunicationSignalMap> _signals;
    Inject<PlayerModel> _player;

    Ref<ConversationHeader> _selectedMessageVO;
    int _newestId = 0;  // the highest id of the listed conversations
};

}  // namespace korvadia
