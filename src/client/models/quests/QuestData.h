#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

// The part of a tutorial quest that the client knows without the server.
struct QuestData : Counted {
    static constexpr std::string_view QUEST_IMAGE_PREFIX = "quest_type_", QUEST_AVATAR_IMAGE_PREFIX = "npc_",
                                      QUEST_HINT_AVATAR_IMAGE_PREFIX = "hint_";

    QuestData(std::string_view questKey, std::string_view questType);

    std::string get_questImageTextureName() const { return std::string(QUEST_IMAGE_PREFIX) + questType; }
    std::string get_avatarTextureName() const { return std::string(QUEST_AVATAR_IMAGE_PREFIX) + questType; }
    std::string get_hintAvatarTextureId() const;  // empty if the figure has no picture for hints

    const std::string questKey;
    const std::string questType;  // the figure who gives the quest
    bool isGuided = false;
    bool autoOpen = false;
    std::string hintText;
    std::string buttonLabel;
    double rewardScreenDelayInSeconds = 0;
};

}  // namespace korvadia
