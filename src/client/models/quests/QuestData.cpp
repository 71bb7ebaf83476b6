/*
 * Fills in the client's part of a tutorial quest with a default button label, and names a hint
 * picture only for the two quest types that have one.
 */
#include "models/quests/QuestData.h"

#include "foundation/texts/Underscore.h"
#include "models/quests/DataQuests.h"

namespace korvadia {

QuestData::QuestData(std::string_view questKey, std::string_view questType)
    : questKey(questKey), questType(questType), buttonLabel(_gettext("Continue")) {}

std::string QuestData::get_hintAvatarTextureId() const {
    const bool givesHints = questType == DataQuests::SOCRATES || questType == DataQuests::WARRIOR;
    return givesHints ? std::string(QUEST_HINT_AVATAR_IMAGE_PREFIX) + questType : "";
}

}  // namespace korvadia
