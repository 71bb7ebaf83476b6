#pragma once

#include <map>
#include <string>

#include "core/JsonValue.h"

namespace korvadia {

// The properties of the player's alliance, and whether he may change them.
struct AllianceSettingsData : Counted {
    static constexpr std::string_view SHOW_CONTACT_BUTTONS_WRITE_FLAG = "show_contact",
                                      SHOW_FOUNDER_ICON_FLAG = "show_founder_icon",
                                      SHOW_PACT_MEMBER_FLAG = "show_pact_member",
                                      SHOW_MEMBER_ONLINE_STATUS = "show_members_online_status",
                                      BLOCK_PACT_INVITATIONS_FLAG = "block_pact_invitations";
    static constexpr std::string_view FLAGS[] = {SHOW_CONTACT_BUTTONS_WRITE_FLAG, SHOW_FOUNDER_ICON_FLAG,
                                                 SHOW_PACT_MEMBER_FLAG, SHOW_MEMBER_ONLINE_STATUS,
                                                 BLOCK_PACT_INVITATIONS_FLAG};

    static Ref<AllianceSettingsData> parse(Json answer);
    JsonValue get_backendCompatibleData() const;
    // Takes the values of `now` wherever the player has changed nothing since `read`.
    void rebase(const AllianceSettingsData& read, const AllianceSettingsData& now);

    int allianceId = 0;
    std::string allianceName;
    std::string profileText;  // with its formatting codes
    std::string recruitmentState;
    int requiredPlayerPointsToJoin = 0;
    std::map<std::string, bool, std::less<>> furtherSettings;  // by the names in FLAGS
    bool hasRightsToEditProperties = false;
    bool hasRightsToDeleteAlliance = false;
    bool hasProfileImage = false;
};

}  // namespace korvadia
