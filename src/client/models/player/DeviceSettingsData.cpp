/*
 * Links the text keys of the device settings to their bool members, so that reading, writing and
 * switching need no code for each flag. Two tables hold the pairs, and writeFlags() and
 * switchFlag() work with either of them.
 */
#include "models/player/DeviceSettingsData.h"

#include <algorithm>
#include <utility>

namespace korvadia {

namespace {

using Prompts = ConfirmationPromptsSettingsData;

// The keys are also the names in the store, and some differ from their member:
// "isShowingCraftingProvisionsPrompt" belongs to isShowingSearchForProvisionsPrompt. A changed key
// would no longer find the value stored under the old one. A flag missing from this table is
// neither stored nor switched.
constexpr std::pair<std::string_view, bool Prompts::*> PROMPT_FLAGS[] = {
    {Prompts::RESOURCE_OVERFLOW, &Prompts::isShowingResourceOverflowPrompt},
    {Prompts::DELETE_TRADE_OFFER, &Prompts::isShowingDeleteTradePrompt},
    {Prompts::MARK_THREAD_AS_READ, &Prompts::isShowingMarkThreadAsReadPrompt},
    {Prompts::DELETE_POST, &Prompts::isShowingDeletePostPrompt},
    {Prompts::FOUND_CITY, &Prompts::isShowingFoundCityPrompt},
    {Prompts::SEARCH_FOR_PROVISIONS, &Prompts::isShowingSearchForProvisionsPrompt},
    {Prompts::SEARCH_FOR_MISSIONS, &Prompts::isShowingSearchForMissionsPrompt},
    {Prompts::SEARCH_FOR_GRID_DROPPABLE, &Prompts::isShowingGridDroppableCollectedPrompt},
    {Prompts::SEARCH_FOR_ROTA_DROPPABLE, &Prompts::isShowingRotaDroppableCollectedPrompt},
    {Prompts::ATTACK_ON_ALLIANCE_MEMBER, &Prompts::isShowingAttackOnAlliancePrompt},
};

constexpr std::pair<std::string_view, bool MapSettingsData::*> MAP_FLAGS[] = {
    {MapSettingsData::TOWN_SHIELDS, &MapSettingsData::isShowingTownShields},
    {MapSettingsData::SMOKE, &MapSettingsData::isShowingSmoke},
    {MapSettingsData::FIRE, &MapSettingsData::isShowingFire},
};

JsonValue writeFlags(const auto& record, const auto& flags) {
    auto stored = JsonValue::object();
    for (const auto& [key, flag] : flags) stored.set(key, record.*flag);
    return stored;
}

// A type that isn't in the table changes nothing.
void switchFlag(auto& record, const auto& flags, std::string_view type, bool value) {
    for (const auto& [key, flag] : flags)
        if (key == type) record.*flag = value;
}

}  // namespace

void ConfirmationPromptsSettingsData::set_initialData(Json stored) {
    // The check with has() lets a prompt that is newer than the stored data keep its default,
    // which is on.
    for (const auto& [key, flag] : PROMPT_FLAGS)
        if (stored.has(key)) this->*flag = stored[key].flag();
}

JsonValue ConfirmationPromptsSettingsData::get_storageCompliantData() const { return writeFlags(*this, PROMPT_FLAGS); }

void ConfirmationPromptsSettingsData::setFlagForType(std::string_view promptType, bool value) {
    switchFlag(*this, PROMPT_FLAGS, promptType, value);
}

bool ConfirmationPromptsSettingsData::getFlagForType(std::string_view promptType) const {
    // False for an unknown type as well as for a flag that is off.
    return std::ranges::any_of(PROMPT_FLAGS,
                               [&](const auto& flag) { return flag.first == promptType && this->*flag.second; });
}

void MapSettingsData::set_initialData(Json stored) {
    for (const auto& [key, flag] : MAP_FLAGS) this->*flag = stored[key].flag();
}

JsonValue MapSettingsData::get_storageCompliantData() const { return writeFlags(*this, MAP_FLAGS); }

void MapSettingsData::setFlagForType(std::string_view promptType, bool value) {
    switchFlag(*this, MAP_FLAGS, promptType, value);
}

bool MapSettingsData::isShowingType(std::string_view infoType) const {
    // Smoke stands for an attack, fire for a takeover or a revolt. Other types can't be switched
    // off here and are always shown.
    if (infoType == "attack") return isShowingSmoke;
    if (infoType == "attack_takeover" || infoType == "revolt") return isShowingFire;
    return true;
}

}  // namespace korvadia
