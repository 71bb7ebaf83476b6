/*
 * Builds one common record from invitations and applications, whose raw fields have different
 * names, and keeps lists of them with the latest first. Both parsers start from parseEntry, and
 * both parse and add end with the same sort.
 */
#include "models/alliance/RecruitmentData.h"

#include <algorithm>

namespace korvadia {

namespace {

Ref<RecruitmentData> parseEntry(Json raw) {
    auto entry = make<RecruitmentData>();
    // The id can come under either name; "id" wins if both are present.
    entry->id = (raw["id"] ? raw["id"] : raw["invitation_id"]).integer();
    entry->updatedAtInSec = raw["updated_at"].integer();
    entry->allianceId = raw["alliance_id"].integer();
    return entry;
}

void sortByUpdatedDate(RecruitmentData::List& list) {
    // Stable, so entries of the same second keep their order: times 50, 90, 50 become 90, 50, 50,
    // with the first 50 still ahead of the second. In parse this puts invitations before
    // applications of equal time.
    std::ranges::stable_sort(list, std::greater(), [](const auto& entry) { return entry->updatedAtInSec; });
}

}  // namespace

Ref<RecruitmentData> RecruitmentData::parseInvitation(Json raw) {
    auto invitation = parseEntry(raw);
    invitation->playerId = raw["invitee_id"].integer();
    invitation->playerName = raw["invitee_name"].text();
    invitation->allianceName = raw["name"].text();
    return invitation;
}

Ref<RecruitmentData> RecruitmentData::parseApplication(Json raw) {
    auto application = parseEntry(raw);
    application->isApplication = true;
    application->playerId = raw["player_id"].integer();
    application->playerName = raw["player_name"].text();
    application->allianceName = raw["alliance_name"].text();
    return application;
}

RecruitmentData::List RecruitmentData::parse(Json answer) {
    List list;
    for (const Json invitation : answer["invitations"].items()) list.push_back(parseInvitation(invitation));
    for (const Json application : answer["applications"].items()) list.push_back(parseApplication(application));
    sortByUpdatedDate(list);
    return list;
}

void RecruitmentData::add(List& list, Ref<RecruitmentData> entry) {
    list.push_back(std::move(entry));
    sortByUpdatedDate(list);
}

void RecruitmentData::remove(List& list, int id, bool isApplication) {
    // Leaves the list as it is if nothing matches; the order of the rest doesn't change, so no new
    // sort is needed.
    std::erase_if(list, [&](const auto& entry) { return entry->id == id && entry->isApplication == isApplication; });
}

}  // namespace korvadia
