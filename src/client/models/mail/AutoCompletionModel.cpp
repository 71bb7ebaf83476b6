/*
 * Asks the server for names that match the typed text and dispatches them with the kind of asker.
 */
#include "models/mail/AutoCompletionModel.h"

#include "core/Text.h"

namespace korvadia {

AutoCompletionResponseData::AutoCompletionResponseData(Json match)
    : autoCompletionId(match["id"].integer()),
      autoCompletionName(match["name"].text()),
      playerName(match["player_name"].text()) {}

void AutoCompletionModel::propose(const AutoCompletionQueryData& query, std::string_view kind) {
    // Shorter input sends no request but still dispatches an empty list, so listeners hear of it.
    if (textLength(query.searchString) < FEWEST_LETTERS) {
        forget();
        return _autoCompletionSignal->dispatch({}, kind);
    }
    // The callback keeps kind as a view, which stays valid because both callers pass static
    // constants.
    ask(ApiRequest("ApiAutocomplete", query.searchType).with("q", query.searchString).with("limit", 100),
        {this, [=, this](Json matches) {
             std::vector<Ref<AutoCompletionResponseData>> proposals;
             for (const Json match : matches.items()) proposals.push_back(make<AutoCompletionResponseData>(match));
             _autoCompletionSignal->dispatch(proposals, kind);
         }});
}

}  // namespace korvadia
