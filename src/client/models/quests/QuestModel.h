#pragma once

#include <map>
#include <string>

#include "core/Ref.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

struct Credentials;

// How far the player has come in his quests.
class QuestModel : public Listener, public UpdatableModel {
public:
    QuestModel();
    ~QuestModel() override;

    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;

    // A quest that there is not is in no state, and not unread.
    bool isQuestInState(std::string_view questId, std::string_view state) const;
    bool isQuestUnread(std::string_view questId) const;

    bool isTutorialGuidanceActive = false;  // set by the guide
    Ref<Credentials> playerCredentials;

private:
    struct Quest {
        std::string state;
        bool isRead = false;
    };
    const Quest* find(std::string_view questId) const;
    std::map<std::string, Quest, std::less<>> _quests;
};

}  // namespace korvadia
