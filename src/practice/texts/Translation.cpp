#include "practice/texts/Translation.h"

#include <set>

namespace korvadia::practice {
namespace {

void translateWhole(json::value& part) {
    if (Record* record = part.if_object())
        for (auto& member : *record) translateWhole(member.value());
    if (const json::string* english = part.if_string())
        if (const auto known = germanTexts().find(*english); known != germanTexts().end()) part = known->second;
}

// A town may be called "Farm": the world's own names are those with a description beside them.
bool isProse(std::string_view key, const Record& record) {
    static const std::set<std::string_view> keys{"attack_strategies",
                                                 "attack_types",
                                                 "desc_popup",
                                                 "desc_popup_short",
                                                 "description",
                                                 "effect_description",
                                                 "error",
                                                 "error_message",
                                                 "message",
                                                 "name_plural",
                                                 "passive",
                                                 "short_description",
                                                 "success"};
    return keys.contains(key) || (key == "name" && record.contains("description"));
}

}  // namespace

void translateIntoGerman(json::value& answer) {
    if (json::array* items = answer.if_array())
        for (json::value& item : *items) translateIntoGerman(item);
    if (Record* record = answer.if_object())
        for (auto& member : *record)
            (isProse(member.key(), *record) ? translateWhole : translateIntoGerman)(member.value());
}

}  // namespace korvadia::practice
