#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

// What the client knows of a tutorial quest by itself.
struct QuestData : Counted {
    static constexpr std::string_view QUEST_IMAGE_PREFIX = "quest_type_", QUEST_AVATAR_IMAGE_PREFIX = "npc_",
                                      QUEST_HINT_AVATAR_IMAGE_PREFIX = "hint_";

    QuestData(std::string_view questKey, std::string_view questType);

    std::string get_questImageTextureName() const { return std::string(QUEST_IMAGE_PREFIX) + questType; }
    std::string get_avatarTextureName() const { return std::string(QUEST_AVATAR_IMAGE_PREFIX) + questType; }
    std::string get_hintAvatarTextureId() const;  // empty: this giver has none

    const std::string questKey;
    const std::string questType;  // who gives it
    bool isGuided = false;
    bool autoOpen = false;
    std::string hintText;
    std::string buttonLabel;
    double rewardScreenDelayInSeconds = 0;
};

}  // namespace korvadia
