/*
 * Reads the alliance's settings, writes them back as request parameters, and merges a player's
 * edits with newer values from the server. The flags live in a map keyed by the names in FLAGS;
 * parse() fills in each of them, and the other two methods build on that.
 */
#include "models/alliance/AllianceSettingsData.h"

namespace korvadia {

Ref<AllianceSettingsData> AllianceSettingsData::parse(Json answer) {
    auto settings = make<AllianceSettingsData>();
    settings->hasRightsToEditProperties = answer["can_change_properties"].flag();
    settings->hasRightsToDeleteAlliance = answer["can_delete_alliance"].flag();
    settings->hasProfileImage = answer["alliance_image_exist"].flag();
    settings->profileText = answer["profile"].text();
    const Json alliance = answer["alliance"];
    settings->allianceName = alliance["name"].text();
    settings->recruitmentState = alliance["recruitment_state"].text();
    settings->requiredPlayerPointsToJoin = alliance["minimum_points_alliance_finder"].integer();
    for (const auto flag : FLAGS)  // one flag has a different name when it is read
        settings->furtherSettings[std::string(flag)] =
            alliance[flag == SHOW_CONTACT_BUTTONS_WRITE_FLAG ? "show_write_to_buttons" : flag].flag();
    return settings;
}

JsonValue AllianceSettingsData::get_backendCompatibleData() const {
    // The profile text travels as a field/value pair, while the other settings go under their own
    // names. The flags keep their names from FLAGS, so the contact flag is sent as "show_contact".
    auto parameters = JsonValue::object().set("name", allianceName).set("field", "profile").set("value", profileText);
    for (const auto& [flag, isOn] : furtherSettings) parameters.set(flag, isOn);
    return parameters.set("minimum_points_alliance_finder", requiredPlayerPointsToJoin)
        .set("recruitment_state", recruitmentState);
}

void AllianceSettingsData::rebase(const AllianceSettingsData& read, const AllianceSettingsData& now) {
    // A three-way merge for one value. With 500 read and 800 now, an untouched 500 becomes 800,
    // but a 600 typed by the player stays 600.
    const auto follow = [](auto& value, const auto& before, const auto& after) {
        if (value == before) value = after;
    };
    follow(allianceName, read.allianceName, now.allianceName);
    follow(profileText, read.profileText, now.profileText);
    follow(recruitmentState, read.recruitmentState, now.recruitmentState);
    follow(requiredPlayerPointsToJoin, read.requiredPlayerPointsToJoin, now.requiredPlayerPointsToJoin);
    // at() throws if a flag is missing, so both records must hold each flag of this one, as
    // records from parse() do.
    for (auto& [flag, isOn] : furtherSettings)
        follow(isOn, read.furtherSettings.at(flag), now.furtherSettings.at(flag));
}

}  // namespace korvadia
