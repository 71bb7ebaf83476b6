// Proposes names that begin with what a player has typed.

#include <algorithm>

#include "core/Text.h"
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/features/olympus/Olympus.h"

namespace korvadia::practice {

namespace {

// Has the signature of nameOfTemple, so that beginningSo can take either as its way to read a
// name.
std::string plainName(const Record& record) { return text(record, "name"); }

// The records whose names begin so, in alphabetical order, and no more than the call wants.
std::vector<const Record*> beginningSo(const Visit& visit, const char* table,
                                       std::string (*nameOf)(const Record&) = plainName) {
    // Both sides are compared in lower case, so capitals don't matter. An empty query is the
    // beginning of any name and matches the whole table, up to the limit.
    const std::string begin = lowerCase(trimmed(text(visit.params, "q")));
    std::vector<std::pair<std::string, const Record*>> found;
    for (const auto& [id, record] : visit.world.table(table))
        if (std::string name = lowerCase(nameOf(record)); name.starts_with(begin)) found.emplace_back(name, &record);
    // Sorting comes before the cut to the limit, so the alphabetically first matches remain, not
    // the first in the table. Equal names keep the table's order. The explicit return type avoids
    // a copy of the string at each comparison.
    std::ranges::stable_sort(found, {}, [](const auto& match) -> const std::string& { return match.first; });
    std::vector<const Record*> best;
    for (const auto& [name, record] : found)
        if (best.size() < std::size_t(whole(visit.params, "limit"))) best.push_back(record);
    return best;
}

json::value asMatches(const std::vector<const Record*>& records) {
    json::array matches;
    for (const Record* record : records)
        matches.push_back(Record{{"id", whole(*record, "id")}, {"name", text(*record, "name")}});
    return matches;
}

json::value completePlayer(const Visit& visit) { return asMatches(beginningSo(visit, "players")); }
json::value completeAlliance(const Visit& visit) { return asMatches(beginningSo(visit, "alliances")); }

// Town names alone may be ambiguous, so the owner's name is added. If no owner is found, the field
// is left out, which the answer's format allows with "player_name?".
json::value completeTown(const Visit& visit) {
    json::array matches;
    for (const Record* town : beginningSo(visit, "towns")) {
        Record match{{"id", whole(*town, "id")}, {"name", text(*town, "name")}};
        if (const Record* owner = visit.world.find("players", whole(*town, "player_id")))
            match["player_name"] = text(*owner, "name");
        matches.push_back(std::move(match));
    }
    return matches;
}

// Temples are searched and shown by the name that nameOfTemple gives, not by a plain "name" field.
// In worlds with another endgame the list is empty rather than the call refused.
json::value completeTemple(const Visit& visit) {
    json::array matches;
    if (endGameOf(visit.world) == "olympus")
        for (const Record* temple : beginningSo(visit, "temples", nameOfTemple))
            matches.push_back(Record{{"id", whole(*temple, "id")}, {"name", nameOfTemple(*temple)}});
    return matches;
}

// Shared by the four calls below; a call that gives no limit gets at most 100 names.
constexpr const char *query = "q:text, limit:int=100", *matches = "[].id:int, [].name:text, [].player_name?:text";

const Call<Visit> completionCalls[] = {
    {"ApiAutocomplete.autocompletePlayer", query, matches, completePlayer},
    {"ApiAutocomplete.autocompleteAlliance", query, matches, completeAlliance},
    {"ApiAutocomplete.autocompleteTown", query, matches, completeTown},
    {"ApiAutocomplete.autocompleteTemple", query, matches, completeTemple},
};

}  // namespace

extern const Feature completionFeature{.calls = completionCalls};

}  // namespace korvadia::practice
