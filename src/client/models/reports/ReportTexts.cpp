/*
 * Builds the text of a report by picking rows from one table. The caller hands over the report's
 * type and the server's answer. Each row of that type has its condition words tested against the
 * answer, the player, his alliance and the world's features, and the rows that pass are filled
 * with values and joined in table order. Conditions and values are lists of short words,
 * interpreted in two separate places, and a word without a rule of its own is read as a key of the
 * answer. The methods are const and keep nothing between calls.
 */
#include "models/reports/ReportTexts.h"

#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/StringHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/TextLink.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/DataGods.h"
#include "models/map/MapConstants.h"
#include "models/olympus/OlympusTemples.h"
#include "models/player/PlayerModel.h"
#include "models/push/PushNotificationData.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

namespace {

// A report contains all texts of its type whose conditions are true.
struct ReportText {
    // `conditions` is a list of words separated by single blanks, and a row counts only if all of
    // them hold. A leading '!' reverses a word, and an empty list always holds. `text` may have
    // the placeholders %1s to %3s.
    std::string_view type, conditions, text;
    // The first word fills %1s, the second %2s and the third %3s, wherever they stand in the text.
    // The text for another player's failed support begins with %3s, so its third word,
    // `player:sender`, appears first.
    std::string_view values = {};  // the words for `valueOf`
    // Stands before this row's text, not after it, and is left out if no earlier row has given any
    // text. A "\n" keeps a line directly below the one before it, as with a damaged building and
    // its new level.
    std::string_view gap = "\n\n";
};

// The order of rows with the same type is the order of their paragraphs. Several rows may apply
// together: the winning alliance of `wonder_won` gets the first row and the last, which has no
// conditions. Where texts are alternatives, their conditions must exclude each other, as
// `is_temple` and `!is_temple` do, or the player would read both.
constexpr ReportText REPORT_TEXTS[] = {
    {"fight", "siege_began", _id("The conquest has begun! End of siege: %1s"), "date:conquest_finished_at"},
    {"fight", "he_is:attacker_id conquest_denied_reason !no_conquest_blessed_town", "%1s", "conquest_denied_reason"},
    {"fight", "he_is:attacker_id no_conquest_blessed_town revolt_world",
     _id("A revolt cannot be stirred in a blessed city.")},
    {"fight", "he_is:attacker_id no_conquest_blessed_town !revolt_world",
     _id("A conquest cannot be started in a blessed city.")},
    {"ghost_units_fought", "", _id("Ghostly units fought for you and disappeared in thin air afterwards:")},
    {"bloodlust_executed", "",
     _id("You have lost dedicated warriors whilst Bloodlust was active. You have gained %1s fury as recompense for "
         "their loyalty!"),
     "fury"},
    {"lost_units_in_ghost_town", "",
     _id("Unfortunately, a ghost town collapsed and buried your troops from %1s. You have suffered the following "
         "losses:"),
     "town:home_town"},
    {"lost_units_part_in_ghost_town", "",
     _id("Unfortunately, the ghost town %1s collapsed and killed some of your troops from %2s. You have suffered the "
         "following losses: "),
     "town:ghost_town town:home_town"},
    {"support_failed", "his_support",
     _id("Your troops cannot remain in the city of %1s because they do not worship the same god. Your units will "
         "return to %2s. Mythical units can only be sent to support cities in which the same god is worshiped!"),
     "town:defender_town town:sender_town"},
    {"support_failed", "!his_support",
     _id("The troops from %3s cannot remain in your city %1s because they do not worship the same god. The units will "
         "return to %2s. Mythical units can only be sent to support cities in which the same god is worshiped!"),
     "town:defender_town town:sender_town player:sender"},
    {"send_support_units_back", "!player_id", _id("The following troops were sent back from %1s:"),
     "town:current_town"},
    {"send_support_units_back", "player_id", _id("%1s is sending stationed troops back from %2s:"),
     "player:player town:current_town"},
    {"resurrection", "some_rose", _id("Hades has resurrected some of your warriors who had fallen in battle.")},
    {"resurrection", "!some_rose",
     _id("Hades wasn't able to resurrect any more land units because hardly any had fallen.")},
    {"power_casted", "power_id=bolt known_building", _id("Damaged building: %1s"), "building:building_name"},
    {"power_casted", "power_id=bolt known_building", _id("New level: %1s"), "new_building_level", "\n"},
    {"power_casted", "power_id=bolt_lightning_boost_alliance", _id("Favor burned: %1s"), "burned_favor"},
    {"power_casted", "power_id=earthquake", _id("City wall level: %1s"), "new_wall_level"},
    {"illusion", "!he_is:attacker_id",
     _id("The enemy army disappears into the air before your very eyes. It was only an illusion!")},
    {"illusion", "he_is:attacker_id wisdom_used", _id("Your illusion attack was uncovered by the enemy!")},
    {"illusion", "he_is:attacker_id !wisdom_used", _id("Your illusion attack has arrived at the enemy city!")},
    {"conquered_town", "is_temple !his_conquest", _id("Your temple %1s has been conquered by the alliance %2s."),
     "town:defender_town alliance:attacker_alliance"},
    {"conquered_town", "!is_temple !his_conquest", _id("Your city %1s has been conquered by the player %2s."),
     "town:defender_town player:attacker"},
    {"conquered_town", "his_conquest !had_owner revolt_world is_temple",
     _id("The revolt you started in the temple of %1s has succeeded. The temple has been conquered."),
     "town:defender_town"},
    {"conquered_town", "his_conquest !had_owner revolt_world !is_temple",
     _id("The revolt you started in the city of %1s has succeeded. The city has been conquered."),
     "town:defender_town"},
    {"conquered_town", "his_conquest !had_owner !revolt_world is_temple",
     _id("Your siege of the temple %1s ended in success. The temple has been conquered."), "town:defender_town"},
    {"conquered_town", "his_conquest !had_owner !revolt_world !is_temple",
     _id("Your siege of the city %1s ended in success. The city has been conquered."), "town:defender_town"},
    {"conquered_town", "his_conquest had_owner revolt_world is_temple",
     _id("The revolt you started in the temple %1s has succeeded. The temple has been conquered."),
     "town:defender_town"},
    {"conquered_town", "his_conquest had_owner revolt_world !is_temple",
     _id("The revolt you started in the city of %1s (%2s) has succeeded. The city has been conquered."),
     "town:defender_town player:defender"},
    {"conquered_town", "his_conquest had_owner !revolt_world is_temple",
     _id("Your siege of the temple %1s was successful. The temple was conquered."), "town:defender_town"},
    {"conquered_town", "his_conquest had_owner !revolt_world !is_temple",
     _id("Your siege of the city %1s (%2s) was successful. The city was conquered."),
     "town:defender_town player:defender"},
    {"colonization", "type=arrived has_landed",
     _id("Your troops have now landed in the settlement area. Now you have to be patient for %1s until the founding of "
         "the city is complete."),
     "foundation"},
    {"colonization", "type=arrived !has_landed",
     _id("Founding a city has failed. Your culture level is too low to own another city.")},
    {"colonization", "!type=arrived",
     _id("Now the time has come. The entire city has been founded and you are now the administrator of a new "
         "settlement.")},
    {"terminated_revolt", "is_temple left_alliance he_is:trigger_player_id",
     _id("Your revolt in the %1s temple of %2s has ended, since you left the alliance. If you have already sent a "
         "colony ship to attack this temple, you can now cancel it."),
     "size god"},
    {"terminated_revolt", "is_temple left_alliance !he_is:trigger_player_id",
     _id("Your revolt in the %1s temple of %2s has ended, since %3s left the alliance. If you have already sent a "
         "colony ship to attack this temple, you can now cancel it."),
     "size god player:trigger_player"},
    {"terminated_revolt", "is_temple !left_alliance disbanded_alliance",
     _id("Your revolt in the %1s temple of %2s has ended, since your alliance has been disbanded. If you have already "
         "sent a colony ship to attack this temple, you can now cancel it."),
     "size god"},
    {"terminated_revolt", "is_temple !left_alliance !disbanded_alliance",
     _id("The %1s temple of %2s was conquered by another alliance, which means that your revolt is over. If you have "
         "already sent a colony ship to attack this temple, you can now cancel it."),
     "size god"},
    {"terminated_revolt", "!is_temple",
     _id("The city %1s has been conquered by another player - ending your revolt. If you have sent a colony ship to "
         "attack this city, you can now recall it."),
     "town:town"},
    {"wonder_won", "is_own_alliance",
     _id("Your alliance is the victor of this world by completing your fourth World Wonder. We bow before your "
         "grandeur and the gods look at you with delight and elation.")},
    {"wonder_won", "!is_own_alliance",
     _id("The alliance %1s is the victor of this world. They were the first to complete their fourth World Wonder."),
     "alliance:alliance"},
    {"wonder_won", "",
     _id("Keep on fighting! You can still finish World Wonders and even aim to have all 7 Wonders to gain even more "
         "honor and rewards.")},
    {"wonder_max_built", "is_own_alliance",
     _id("Your alliance were the first to complete all of the 7 World Wonders! That is an incredible achievement that "
         "will be remembered for all time.")},
    {"wonder_max_built", "!is_own_alliance",
     _id("The alliance %1s were the first to control all 7 World Wonders in this world. Attack their World Wonders to "
         "be able to finish yours!"),
     "alliance:alliance"},
    {"wonder_upgraded", "",
     _id("Your alliance accomplished an important achievement. An upgrade of your World Wonder has been completed!")},
    {"wonder_upgraded", "", "%1s → %2s", "level:old_level level:new_level"},
    {"alliance_wonder_destroyed", "new_endgame is_own_alliance",
     _id("Your World Wonder on island %1s in ocean %2s was destroyed, because your alliance no longer owns any cities "
         "on the island. The workers on the construction site demolished the unfinished building and stopped their "
         "work. The site is now available for the construction of another Wonder of the World."),
     "island:island_id ocean"},
    {"alliance_wonder_destroyed", "new_endgame !is_own_alliance",
     _id("The World Wonder of the alliance %1s on island %2s in ocean %3s was destroyed. The builders of this World "
         "Wonder had lost all their cities on this island."),
     "alliance:alliance island:island_id ocean"},
    {"alliance_wonder_destroyed", "!new_endgame",
     _id("Your World Wonder %1s on the island %2s has been destroyed because your alliance no longer has any cities on "
         "the island. The construction site workers have demolished the unfinished building work and put down their "
         "tools. The construction site is now available for the construction of a new World Wonder. "),
     "wonder_name map"},
    {"alliance_wonder_damaged", "new_endgame is_own_alliance",
     _id("Your alliance no longer owns all of the cities on island %1s in ocean %2s. Because of the unrest in the "
         "cities, its upgrade level has dropped to %3s. The resources that had been used to build it were lost in the "
         "process."),
     "island:island_id ocean new_level"},
    {"alliance_wonder_damaged", "new_endgame is_own_alliance old_level=10",
     _id("All alliance members lose the bonus provided by this World Wonder.")},
    {"alliance_wonder_damaged", "new_endgame !is_own_alliance old_level=10",
     _id("The World Wonder of the alliance %1s on island %2s in ocean %3s was damaged. Be the first alliance to finish "
         "this World Wonder again!"),
     "alliance:defender_alliance island:island_id ocean"},
    {"alliance_wonder_damaged", "!new_endgame",
     _id("One or more cities on this island no longer belong to your alliance. Your World Wonder %1s was damaged "
         "during the unrest in the cities. Its upgrade level was set back to %2s."),
     "wonder wonder_expansion_stage"},
    {"alliance_wonder_finished", "new_endgame is_own_alliance",
     _id("Your alliance has completed this World Wonder! The residents of your empire are celebrating its completion "
         "with wild festivities. The gods also look upon your achievement with great pride! However be wary of your "
         "enemies, they are plotting to destroy it!")},
    {"alliance_wonder_finished", "new_endgame !is_own_alliance",
     _id("The alliance %1s has completed this World Wonder on island %2s in ocean %3s. As long as this World Wonder "
         "stays on level 10, no other Wonder of this type can be finished."),
     "alliance:alliance island:wonder_island_id ocean"},
    {"alliance_wonder_finished", "!new_endgame",
     _id("The World Wonder %1s has been completed. The citizens of your empire are celebrating its completion with a "
         "big party. Even the gods look proudly upon your achievement! But beware your enemies who will strive to "
         "destroy it!"),
     "wonder"},
    {"alliance_wonder_expansion_stopped", "",
     _id("The alliance %1s has finished the World Wonder %2s. The workers on your construction site have stopped work. "
         "Your World Wonder is now at upgrade level %3s. It may only be upgraded further once the finished World "
         "Wonder has been damaged."),
     "alliance:alliance wonder wonder_expansion_stage"},
    {"alliance_wonder_lost_town", "",
     _id("Your alliance no longer owns all of the cities on island %1s. Unrest in the cities caused the upgrade of "
         "your World Wonder %2s to stop. The resources assigned to its construction were lost in the process."),
     "map wonder"},
    {"alliance_founder_rights_granted", "",
     _id("As the alliance founders have been found inactive for the past %1s days or more, you have been selected as "
         "the new founder and have been given full rights. Coordinate with your alliance members and get back into the "
         "fight."),
     "days_inactive"},
    {"alliance_invitation_failed", "",
     _id("The alliance %1s tried to invite you, but there are currently no free spaces for additional members. Please "
         "contact the founder of the alliance to be invited again."),
     "alliance:alliance"},
    {"invitation_accepted", "", _id("You have recruited the player %1s on world \"%2s\"."), "player:mentee world_name"},
    {"gold_trade_offer_canceled", "",
     _id("Following up on the announcement all market offers with gold are now canceled.")},
    {"gold_trade_offer_canceled", "",
     _id("Any resources will now be returned to their respective cities and any surplus resources will be discarded."),
     "", "\n"},
    {"gold_trade_offer_canceled", "", "%1s", "offers_returned"},
    {"gold_trade_offer_canceled", "", _id("Total gold returned: %1s"), "gold_credited", "\n"},
    {"gold_trade_offer_canceled", "resource_data", "%1s", "refunds"},
    {"buy_gold", "", "%1s", "gold_credit"},
    {"buy_gold", "android", "%1s", "advisors"},
    {"chargeback", "", _id("Hello %1s,"), "player_name"},
    {"chargeback", "", _id("Our payments processor has informed us that a payment was canceled %1s."),
     "date:storno_date"},
    {"chargeback", "",
     _id("Please follow the guidelines at the link below to resolve the problem. Otherwise we will have to "
         "block/delete the game account and transfer the case to a collection agency.")},
    {"chargeback", "", _id("Further information: %1s"), "address:storno_info_link"},
    {"chargeback", "", _id("If you have any questions, please contact our support system for assistance.")},
    {"chargeback", "", _id("Complimentary close, from the Korvadia support to the player|Kind regards,")},
    {"chargeback", "", _id("Korvadia Team"), "", "\n"},
    {"bug_report_response", "", "%1s", "answer"},
    {"support_ticket", "", _id("Hello %1s,"), "player_name"},
    {"support_ticket", "", _id("Your support request has been answered."), "", "\n"},
    {"support_ticket", "", "%1s", "ticket", "\n"},
    {"island_quest_disappeared", "",
     _id("The island quest %1s has expired and is no longer available. But don't worry, new opportunities will present "
         "themselves."),
     "name:island_quest_name"},
};

// Takes the next word from a list that is separated by blanks.
std::string_view takeWord(std::string_view& words) {
    // Without a blank, `find` gives npos and `substr` takes all that is left, so the last word
    // needs no separator after it. An empty list gives an empty word.
    const std::string_view word = words.substr(0, words.find(' '));
    // The extra 1 drops the blank, and `min` stops at the end of the list, since removing more
    // than the view has is undefined. From "size god", the first call removes 5 characters and
    // leaves "god". The second would remove 4 of the 3 left, so it removes 3.
    words.remove_prefix(std::min(words.size(), word.size() + 1));
    return word;
}

// Serves `has_landed`, where the field tells of a failure and so a no is the good news.
bool isAnswered(Json value) { return value && !value.flag(); }  // true only for an explicit no, not for a missing value

// A `std::string` is made first because a string view and a C string cannot be joined with +
// directly. "sender" with "_id" becomes "sender_id".
std::string keyOf(std::string_view role, const char* ending) { return std::string(role) + ending; }

// Makes one block for each town: its name in bold, then a line for each kind of goods given back.
// A town with {"wood": 100, "stone": 0, "iron": 20} gets its name, the line for 100 wood and the
// line for 20 silver coins.
Markup refundsIn(Json resourcesByTown) {
    // Fixes the order of the lines, whatever the order in the answer. Goods with a key that is not
    // listed here are not shown. The texts are stored untranslated and pass through `_gettext`
    // only when a line is written.
    static constexpr std::pair<std::string_view, std::string_view> GOODS[] = {
        {"wood", _id("Wood returned: %1s")},
        {"stone", _id("Stone returned: %1s")},
        {"iron", _id("Silver coins returned: %1s")}};
    Markup text;
    for (const auto& [town, amounts] : resourcesByTown.members()) {
        std::string name(town);
        // The keys may carry quotation marks as part of the name. They are removed from a copy, as
        // the key itself belongs to the answer and cannot be changed here.
        std::erase(name, '"');
        // The empty line separates two towns, so the first town gets none.
        if (!text.empty()) text += "\n\n";
        text += StringHelper::toBold(name + ":");
        // An amount of zero gives no line, but the town's name stays even if none of its goods has
        // an amount.
        for (const auto& [key, line] : GOODS)
            if (const int amount = amounts[key].integer()) text += "\n" + _gettext(line, amount);
    }
    return text;
}

// These give the names for ids from the server. An unknown id stays as it is.
std::string nameOfGod(const std::string& id) {
    const auto god = DataGods::getById(id);
    // The lookup gives null for an id that it does not know, so the id itself is shown rather than
    // a gap in the sentence.
    return god ? god->name : id;
}

std::string nameOfSize(const std::string& id) {
    // The part before the bar is context for translators and belongs to the key, so the whole
    // string goes to `_gettext`. The bar is included in the comparison so that only a complete id
    // fits: "small" matches "of a temple|small", but "all" does not. An empty id matches none of
    // the three and is returned empty.
    for (const auto size : {_id("of a temple|small"), _id("of a temple|large"), _id("of a temple|olympus")})
        if (size.ends_with("|" + id)) return _gettext(size);
    return id;
}

Markup mapLink(Json raw) {
    // The island's own coordinates are not used as the target directly. They are first turned into
    // the position of its centre, which also depends on the type of the island, so the answer must
    // contain all three fields.
    const auto [x, y] = MapConstants::centreOfIsland(raw["island_x"].integer(), raw["island_y"].integer(),
                                                     raw["island_type"].integer());
    // The target is written as "x,y" without a blank, while the player sees the island's id as the
    // label.
    return TextLink::link(ViewStates::MAP.back(), std::to_string(x) + "," + std::to_string(y),
                          raw["wonder_island_id"].text());
}

}  // namespace

// Goes through the whole table once, without stopping at the first match, because a report may
// need several paragraphs. If no row fits, the result is empty. This happens, for example, in the
// new endgame when another alliance's wonder is damaged and its old level was not 10.
Markup ReportTexts::textOf(std::string_view type, Json raw) const {
    Markup all;
    for (const ReportText& row : REPORT_TEXTS) {
        // The conditions must be tested before any value is made, because some values rely on
        // them. `building:` uses its lookup result without a check for null, and only
        // `known_building` in the same row ensures that there is one.
        if (row.type != type || !holds(row.conditions, raw)) continue;
        Markup values[3];
        std::string_view words = row.values;
        // Each call shortens `words`, so the values must be made from left to right. All three are
        // made even if the row names fewer: the spare ones come from an empty word, and the text
        // has no placeholder for them. A fourth word would be ignored.
        for (Markup& value : values) value = valueOf(takeWord(words), raw);
        // Tests the text gathered so far, not the row's place in the table, as the rows before
        // this one may have failed their conditions.
        if (!all.empty()) all += row.gap;
        all += _markup(row.text, values[0], values[1], values[2]);
    }
    return all;
}

// Stops at the first word that fails. The view is passed by value, so taking words from it leaves
// the table's row unchanged.
bool ReportTexts::holds(std::string_view conditions, Json raw) const {
    while (!conditions.empty()) {
        std::string_view word = takeWord(conditions);
        const bool isDenied = word.starts_with('!');
        // The mark has to go before the test, or `isTrue` would look for a word or key that begins
        // with '!'.
        if (isDenied) word.remove_prefix(1);
        // A plain word fails when it is false, and a denied one when it is true. For `!is_temple`
        // in a report about a temple, both sides are true and the row is dropped.
        if (isTrue(word, raw) == isDenied) return false;
    }
    return true;
}

// A missing id belongs to nobody, so it is never taken for the player's. A row with `!he_is:`
// therefore also applies when the answer lacks that id.
bool ReportTexts::isHis(Json playerId) const { return playerId && playerId.integer() == _player->playerId; }

// Words with a meaning of their own come first, then the forms with ':' and '=', and last the
// plain keys. A new special word must be added above the last line, or it is silently looked up as
// a key of the answer.
bool ReportTexts::isTrue(std::string_view word, Json raw) const {
    if (word == "android") return KorvaDeviceCapabilities::isAndroid;
    if (word == "new_endgame") return _features->isWorldWonderNewEndgame;
    if (word == "revolt_world") return _features->isRevoltWorld;
    // Needs both an id other than 0 and a name, as the text about a city taken from an owner links
    // to that player with these two fields.
    if (word == "had_owner") return raw["defender_id"].integer() && raw["defender_name"];
    // If the field is missing, this is false, and the report shows the text about the failed
    // founding.
    if (word == "has_landed") return isAnswered(raw["failed"]);
    // A temple is conquered by an alliance, so the conquest counts as his for every member,
    // whoever led the attack. A city is conquered by one player, and only his own id counts.
    if (word == "his_conquest")
        return raw["is_temple"].flag() ? raw["attacker_alliance_id"].integer() == _alliance->get_allianceId()
                                       : isHis(raw["attacker_id"]);
    // Also true if sender and recipient are the same player, whoever reads the report. With sender
    // 7 and recipient 7, the text speaks of "your troops".
    if (word == "his_support")
        return isHis(raw["sender_id"]) || raw["sender_id"].integer() == raw["recipient_id"].integer();
    // Guards the rows with `building:building_name`. An id without static data drops both the
    // building's name and its new level, which has the same condition.
    if (word == "known_building") return DataBuildings::getById(raw["building_name"].text()) != nullptr;
    // An attacker whose conquest was refused does not read that the siege has begun, but gets one
    // of the rows with the reason instead. These two fields do not matter to other readers, who
    // see the end of the siege whenever the result has one.
    if (word == "siege_began")
        return raw["result"]["conquest_finished_at"].flag() &&
               !(isHis(raw["attacker_id"]) &&
                 (raw["conquest_denied_reason"].flag() || raw["no_conquest_blessed_town"].flag()));
    // Counts the entries of the list and does not look at the amounts in them.
    if (word == "some_rose") return raw["resurrected_units"].size() > 0;
    // Only the part after the colon is used: `he_is:attacker_id` compares the field "attacker_id"
    // with the player's id. The part before it just makes the table readable.
    if (const auto colon = word.find(':'); colon != word.npos) return isHis(raw[word.substr(colon + 1)]);
    // Both sides are compared as text, so `old_level=10` needs the field to read exactly "10". In
    // `type=arrived`, the type is a field of the answer and not the report type that selects the
    // rows.
    if (const auto equals = word.find('='); equals != word.npos)
        return raw[word.substr(0, equals)].text() == word.substr(equals + 1);
    return raw[word].flag();
}

// Special words are handled first. Any other word is either a plain key or a pair such as
// `town:home_town`, whose first part tells how to show the second.
Markup ReportTexts::valueOf(std::string_view word, Json raw) const {
    if (word == "advisors")
        return TextLink::link(ViewStates::ADVISORS.back(), "", _gettext("Here you can use your acquired gold coins."));
    if (word == "answer") return Markup::written(raw["answer_text"].text());
    // The report's own duration comes first, and the world's usual one is used only if the report
    // has none. Both go to the same function, so the duration in the answer has to be in seconds
    // too.
    if (word == "foundation")
        return DateUtils::getHumanReadableDuration(raw["duration"] ? raw["duration"].number()
                                                                   : _gameWorld->townFoundationDurationInSeconds);
    if (word == "god") return nameOfGod(raw["god"].text());
    // Both English forms are the same, but the call still needs the count, because other languages
    // may have different forms for one and for many.
    if (word == "gold_credit")
        return _ngettext("You were just credited %s gold.", "You were just credited %s gold.", raw["gold"].integer());
    if (word == "map") return mapLink(raw);
    // Calculated from the island's coordinates, so a report whose text names the ocean must have
    // `island_x` and `island_y`.
    if (word == "ocean") return OlympusTemples::getOceanId(raw["island_x"].integer(), raw["island_y"].integer());
    if (word == "offers_returned") return StringHelper::toBold(_gettext("Offers returned:"));
    if (word == "refunds") return refundsIn(raw["resource_data"]);
    if (word == "size") return nameOfSize(raw["size"].text());
    // The link's target is only the ticket's number, taken out of the address in the answer, not
    // the address itself.
    if (word == "ticket")
        return TextLink::link(TextLink::SUPPORT_TOOL, std::to_string(ticketIn(raw["link"].text())),
                              _gettext("Support Portal"));
    if (word == "wonder")
        return TextLink::link(ViewStates::WONDERS, raw["wonder_island_id"].text(), raw["wonder_name"].text());

    const auto colon = word.find(':');
    // Plain keys such as `fury` or `player_name` end here, and so does the empty word of an unused
    // placeholder.
    if (colon == word.npos) return raw[word].text();
    // `town:home_town` gives the kind "town" and the key "home_town".
    const std::string_view kind = word.substr(0, colon), key = word.substr(colon + 1);
    const std::string value = raw[key].text();
    if (kind == "address") return TextLink::link(TextLink::EXTERNAL_LINK, value, value);
    // There is no check for null here, so each row that uses this kind must also have the
    // condition `known_building`.
    if (kind == "building") return DataBuildings::getById(value)->name;
    // The date may be in the answer itself or inside its "result", where `siege_began` also looks
    // for the end of the conquest. The outer one wins if both exist.
    if (kind == "date") return DateUtils::getColloquialDate((raw[key] ? raw[key] : raw["result"][key]).number());
    if (kind == "island") return TextLink::link(ViewStates::ISLAND_INFO, value, value);
    if (kind == "level") return _gettext("Level %1s", value);
    if (kind == "name") return StringHelper::toFontColorBrown(value);
    // Every kind not handled above ends here, and whatever is neither a town nor a player is
    // treated as an alliance. A new kind needs its own line before this one, or it would become a
    // link to an alliance's profile.
    const std::string_view action = kind == "town"     ? ViewStates::CITY_DETAIL
                                    : kind == "player" ? ViewStates::PLAYER_PROFILE
                                                       : ViewStates::ALLIANCE_PROFILE;
    // These kinds do not use `value`, as the answer splits them into two fields. For
    // `town:home_town`, the target is "home_town_id" and the label is "home_town_name".
    return TextLink::link(action, raw[keyOf(key, "_id")].text(), raw[keyOf(key, "_name")].text());
}

}  // namespace korvadia
