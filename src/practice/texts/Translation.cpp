/*
 * Puts the texts of a JSON answer into German in place. The walk passes through lists and objects
 * without changing anything until it meets a key that marks prose, and only what lies under such a
 * key is looked up. Texts that are JSON themselves are unpacked, sent through the same walk and
 * packed again.
 */
#include "practice/texts/Translation.h"

#include <set>

namespace korvadia::practice {
namespace {

void translateWhole(json::value& part) {
    if (Record* record = part.if_object())
        for (auto& member : *record) translateWhole(member.value());
    // Only a whole text that is in the table is replaced; any other stays in English.
    if (const json::string* english = part.if_string())
        if (const auto known = germanTexts().find(*english); known != germanTexts().end()) part = known->second;
}

// A town may be called "Farm": the world's own names are those with a description beside them.
bool isProse(std::string_view key, const Record& record) {
    static const std::set<std::string_view> keys{"attack_strategies",
                                                 "attack_types",
                                                 "command_name",
                                                 "desc_popup",
                                                 "desc_popup_short",
                                                 "description",
                                                 "militia_bonus_research_name",
                                                 "effect_description",
                                                 "error",
                                                 "error_message",
                                                 "message",
                                                 "name_plural",
                                                 "passive",
                                                 "short_description",
                                                 "success"};
    // In {"name": "Farm", "description": "..."} the name is translated; without the description
    // beside it, it stays.
    return keys.contains(key) || (key == "name" && record.contains("description"));
}

// A notification carries its record as a text.
void translatePacked(json::value& packed) {
    if (!packed.is_string()) return;
    json::error_code broken;
    json::value record = json::parse(packed.get_string(), broken);
    // A text that isn't JSON stays as it was. One that is gets written anew, so its spacing may
    // change even if no word does.
    if (broken) return;
    translateIntoGerman(record);
    packed = json::serialize(record);
}

}  // namespace

// A text that is reached without a prose key, such as a plain string in a list, is left alone.
void translateIntoGerman(json::value& answer) {
    if (json::array* items = answer.if_array())
        for (json::value& item : *items) translateIntoGerman(item);
    if (Record* record = answer.if_object())
        for (auto& member : *record) {
            if (member.key() == "param_str")
                translatePacked(member.value());
            else if (isProse(member.key(), *record))
                translateWhole(member.value());
            else
                translateIntoGerman(member.value());
        }
}

}  // namespace korvadia::practice
