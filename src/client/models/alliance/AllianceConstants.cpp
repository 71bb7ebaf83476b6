/*
 * Holds the texts and icons of alliances in constant tables and looks them up by the server's type
 * names. For a log entry, getStringForEventType() first collects which names the entry has as a
 * set of bits. It then takes the first text of that type whose needed names are all there, and
 * fills in the names in that text's order, followed by the date. Unknown types give empty results
 * instead of errors.
 */
#include "models/alliance/AllianceConstants.h"

#include <algorithm>
#include <iterator>

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "foundation/texts/Underscore.h"
#include "models/alliance/AllianceLog.h"

namespace korvadia {

namespace {

// How one right is shown. Its label is a text still to be translated, which
// getStringForRightType() does on each call.
struct RightLook {
    std::string_view type, label, icon;
};
constexpr RightLook RIGHTS[] = {
    {"founder", _id("Founder"), "icon-alliance-right-founder"},
    {"leader", _id("Leader"), "icon-alliance-right-leader"},
    {"diplomacy", _id("Diplomacy"), "icon-alliance-right-diplomacy"},
    {"forum_mod", _id("Forum moderator "), "icon-alliance-right-forum-mod"},
    {"invite", _id("Invitations"), "icon-alliance-right-invite"},
    {"mass_mail", _id("Mass mail"), "icon-alliance-right-mass-mail"},
    {"internal_forum", _id("Access to the internal forums"), "icon-alliance-right-internal-forum"},
    {"reservationtool_admin", _id("Reservations"), "icon-alliance-right-reservationtool-admin"},
    {"wonder_participation", _id("World wonder donation overview"), "icon-alliance-right-ww-donation"}};

// The reference stays valid, as both the table and NONE are static. For an unknown right the
// caller gets NONE, whose label and icon are empty, so it needs no null check.
const RightLook& lookOf(std::string_view rightType) {
    static constexpr RightLook NONE;
    const auto* const right = std::ranges::find(RIGHTS, rightType, &RightLook::type);
    return right == std::end(RIGHTS) ? NONE : *right;
}

// The index is the section's number, in the order of AllianceOverviewLogEntryCollection::Type: 0
// is for events and 3 for internal announcements. A change to one order needs the same change to
// the other.
constexpr std::string_view LOG_TITLES[] = {_id("Events"), _id("Conquests"), _id("Pact events"),
                                           _id("Internal announcements")};

// The names that an event's text can contain. EventText lists them in the text's order; the date always follows.
enum Name { NONE = 0, ACTOR = 1, ALLIANCE = 2, OTHER_ALLIANCE = 4, OTHER = 8, TOWN = 16 };
// One wording for a type of event. The first of `names` fills %1s, the second %2s and so on; slots
// that aren't used stay NONE. A text can have four names at most, as the date takes the fifth
// place.
struct EventText {
    std::string_view type;
    int needs;  // if one of these names is missing, the next text of the same type is taken
    std::string_view text;
    Name names[4] = {};
};
// The bits 1, 2 and 16, together 19.
constexpr int TOWN_AND_OWNER = ACTOR | ALLIANCE | TOWN;

// The order within a type matters, as the first text that fits is taken: the one that needs the
// most names has to come first. The last text of each type needs none, so that an entry of a
// listed type finds a text whatever names it lacks. A new text must name its places in the order
// of its own wording, and its last place has to be the date.
constexpr EventText EVENT_TEXTS[] = {
    {"accept",
     OTHER_ALLIANCE,
     _id("%1s has accepted the pact invitation from %2s on behalf of %3s. %4s"),
     {ACTOR, OTHER_ALLIANCE, ALLIANCE}},
    {"accept", 0, _id("%1s accepted the pact invitation from %2s. %3s"), {ACTOR, ALLIANCE}},
    {"announce", 0, _id("%1s changed the internal announcement. %2s"), {ACTOR}},
    {"automatic_dissolve",
     OTHER_ALLIANCE,
     _id("%1s has been dissolved, so the pact with %2s no longer exists. %3s"),
     {OTHER_ALLIANCE, ALLIANCE}},
    {"automatic_dissolve",
     0,
     _id("An alliance has been dissolved, so the pact with %1s no longer exists. %2s"),
     {ALLIANCE}},
    {"cancelled",
     OTHER_ALLIANCE,
     _id("%1s has cancelled the pact between %2s and %3s. %4s"),
     {ACTOR, OTHER_ALLIANCE, ALLIANCE}},
    {"cancelled", 0, _id("%1s cancelled the pact with %2s. %3s"), {ACTOR, ALLIANCE}},
    {"emblem", 0, _id("%1s changed the alliance's coat of arms. %2s"), {ACTOR}},
    {"flag", 0, _id("%1s changed the flag. %2s"), {ACTOR}},
    {"found", 0, _id("%1s founded the alliance. %2s"), {ACTOR}},
    {"invitation",
     OTHER_ALLIANCE,
     _id("%1s has invited %2s to enter a pact with %3s. %4s"),
     {ACTOR, OTHER_ALLIANCE, ALLIANCE}},
    {"invitation", 0, _id("%1s invited a dissolved alliance to enter a pact with %2s. %3s"), {ACTOR, ALLIANCE}},
    {"invite", 0, _id("%1s invited %2s to the alliance. %3s"), {ACTOR, OTHER}},
    {"invite_cancel", 0, _id("%1s withdrew the invitation to %2s. %3s"), {ACTOR, OTHER}},
    {"invite_reject", 0, _id("%1s rejected the invitation. %2s"), {ACTOR}},
    {"join", 0, _id("%1s joined the alliance. %2s"), {ACTOR}},
    {"kick", 0, _id("%1s kicked %2s. %3s"), {ACTOR, OTHER}},
    {"leave", 0, _id("%1s left the alliance. %2s"), {ACTOR}},
    {"lose_town",
     TOWN_AND_OWNER | OTHER,
     _id("%1s from the alliance %2s has lost the city of %3s to %4s. %5s"),
     {ACTOR, ALLIANCE, TOWN, OTHER}},
    {"lose_town",
     TOWN_AND_OWNER,
     _id("%1s from the alliance %2s has lost the city of %3s. %4s"),
     {ACTOR, ALLIANCE, TOWN}},
    {"lose_town", 0, _id("%1s from the alliance %2s has lost a city. %3s"), {ACTOR, ALLIANCE}},
    {"mark_as_enemy",
     OTHER_ALLIANCE,
     _id("%1s has marked %2s as an enemy of %3s. %4s"),
     {ACTOR, OTHER_ALLIANCE, ALLIANCE}},
    {"mark_as_enemy", 0, _id("%1s marked a dissolved alliance as an enemy of %2s. %3s"), {ACTOR, ALLIANCE}},
    {"player_join", 0, _id("%1s joined the alliance %2s. %3s"), {ACTOR, ALLIANCE}},
    {"player_leave", 0, _id("%1s left the alliance %2s. %3s"), {ACTOR, ALLIANCE}},
    {"profile", 0, _id("%1s changed the profile. %2s"), {ACTOR}},
    {"reject",
     OTHER_ALLIANCE,
     _id("%1s has rejected the pact invitation from %2s on behalf of %3s. %4s"),
     {ACTOR, OTHER_ALLIANCE, ALLIANCE}},
    {"reject", 0, _id("%1s rejected the pact invitation from %2s. %3s"), {ACTOR, ALLIANCE}},
    {"rename", 0, _id("%1s changed the alliance name. %2s"), {ACTOR}},
    {"rights", 0, _id("%1s changed %2s's authorizations. %3s"), {ACTOR, OTHER}},
    {"takeover_town",
     TOWN_AND_OWNER | OTHER,
     _id("%1s from the alliance %2s conquered the city of %3s from %4s. %5s"),
     {ACTOR, ALLIANCE, TOWN, OTHER}},
    {"takeover_town",
     TOWN_AND_OWNER,
     _id("%1s from the alliance %2s has conquered the city of %3s. %4s"),
     {ACTOR, ALLIANCE, TOWN}},
    {"takeover_town", 0, _id("%1s from the alliance %2s has conquered a city. %3s"), {ACTOR, ALLIANCE}},
    {"title", 0, _id("%1s changed %2s's title. %3s"), {ACTOR, OTHER}},
    {"unmark_as_enemy",
     OTHER_ALLIANCE,
     _id("%1s has removed the enemy status of %2s on behalf of %3s. %4s"),
     {ACTOR, OTHER_ALLIANCE, ALLIANCE}},
    {"unmark_as_enemy",
     0,
     _id("%1s removed the enemy status of a dissolved alliance on behalf of %2s. %3s"),
     {ACTOR, ALLIANCE}}};

// ALLIANCE is served by the default case. NONE would end there too, so callers have to skip it, as
// getStringForEventType() does.
const AllianceLogEntry::Name& nameOf(const AllianceLogEntry& entry, Name name) {
    switch (name) {
        case ACTOR:
            return entry.actorName;
        case OTHER_ALLIANCE:
            return entry.otherAllianceName;
        case OTHER:
            return entry.otherName;
        case TOWN:
            return entry.townName;
        default:
            return entry.allianceName;
    }
}

// Adds up the bits of the names that the entry has. With only an actor and an alliance the result
// is 1 | 2 = 3.
int namesOf(const AllianceLogEntry& entry) {
    int names = 0;
    for (const Name name : {ACTOR, ALLIANCE, OTHER_ALLIANCE, OTHER, TOWN})
        if (nameOf(entry, name)) names |= name;
    return names;
}

}  // namespace

std::string AllianceConstants::getAllianceStateText(std::string_view recruitmentState) {
    if (recruitmentState == RECRUITMENT_STATE_APPLICATION) return _gettext("alliance state|Application");
    if (recruitmentState == RECRUITMENT_STATE_OPEN) return _gettext("alliance state|Open");
    // Any other state counts as closed, also an empty or unknown one.
    return _gettext("alliance state|Closed");
}

std::string AllianceConstants::getStringForRightType(std::string_view rightType) {
    const auto& label = lookOf(rightType).label;
    // The label of an unknown right is empty and is returned as an empty string, without asking
    // for a translation.
    return label.empty() ? std::string() : _gettext(label);
}

std::string AllianceConstants::getTextureIdForRightType(std::string_view rightType) {
    return std::string(lookOf(rightType).icon);
}

std::string AllianceConstants::getTranslatedLogEntryTitleByType(int sectionType) {
    // std::ssize is signed, so the comparison with an int works without a conversion. Numbers
    // outside the table, such as -1 or 4, give an empty title.
    return sectionType < 0 || sectionType >= std::ssize(LOG_TITLES) ? std::string() : _gettext(LOG_TITLES[sectionType]);
}

Markup AllianceConstants::getStringForEventType(const AllianceLogEntry& entry) {
    // Both spellings of this type occur in entries or tables, so they are brought together here;
    // the table knows only "lose_town".
    const std::string_view type = entry.logType == "loose_town" ? "lose_town" : std::string_view(entry.logType);
    const int known = namesOf(entry);
    // A text fits if it needs no bit that is missing in `known`. Take a lost town with actor,
    // alliance and town, but no other player: `known` is 19. The first text needs 27, and 27 & ~19
    // leaves 8, so it is passed over. The second needs 19, which leaves 0, and is taken.
    const auto* const event = std::ranges::find_if(
        EVENT_TEXTS, [&](const EventText& text) { return text.type == type && (text.needs & ~known) == 0; });
    if (event == std::end(EVENT_TEXTS)) return {};

    const std::string date = DateUtils::getColloquialDate(entry.eventAt);
    std::vector<Markup> places;
    // A text may use names that it doesn't list as needed, for instance the actor. If such a name
    // is missing, a question mark stands in its place.
    for (const Name name : event->names)
        if (name) places.push_back(StringHelper::toFontColorBeige(nameOf(entry, name).value_or("?")));
    // The date comes right after the last name, so it is %3s in a text with two names and %2s in a
    // text with one.
    places.push_back(type == "found" ? StringHelper::toFontColorYellow(date) : StringHelper::toFontColorBeige(date));
    // _markup() is given five places below, whatever the text uses. There are at most four names
    // and a date, so this only adds empty places and never cuts one off.
    places.resize(5);
    return _markup(event->text, places[0], places[1], places[2], places[3], places[4]);
}

}  // namespace korvadia
