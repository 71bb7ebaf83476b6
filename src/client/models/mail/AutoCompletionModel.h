#pragma once

#include <string>
#include <vector>

#include "server/sync/ReadingModel.h"

namespace korvadia {

// What the player has typed, and which kind of name he searches for.
struct AutoCompletionQueryData {
    static constexpr std::string_view PLAYER = "autocompletePlayer", ALLIANCE = "autocompleteAlliance",
                                      TOWN = "autocompleteTown", TEMPLE = "autocompleteTemple";

    std::string searchType{TOWN};
    std::string searchString;
};

struct AutoCompletionResponseData : Counted {
    explicit AutoCompletionResponseData(Json match);
    bool isSameAs(const AutoCompletionResponseData& other) const {
        return autoCompletionId == other.autoCompletionId && autoCompletionName == other.autoCompletionName;
    }

    int autoCompletionId;
    std::string autoCompletionName;
    std::string playerName;  // the owner, who is shown beside the name; may be empty
};

// Carries the names that were found, perhaps none, and who has asked for them.
class AutoCompletionSignal : public Signal<const std::vector<Ref<AutoCompletionResponseData>>&, std::string_view> {
public:
    static constexpr std::string_view BB_CODE_DATA = "BB_CODE_DATA", RECIPIENT_DATA = "RECIPIENT_DATA";
};

// Carries the formatting code that the player has chosen for his text.
class LinkBBCodeSignal : public Signal<const std::string&> {};

// Proposes names that begin with what the player types. Only the answer to his latest input counts.
class AutoCompletionModel : public ReadingModel {
public:
    static constexpr int FEWEST_LETTERS = 3;

    void getProposalsForRecipient(const AutoCompletionQueryData& query) {
        propose(query, AutoCompletionSignal::RECIPIENT_DATA);
    }
    void getProposalsForBBCode(const AutoCompletionQueryData& query) {
        propose(query, AutoCompletionSignal::BB_CODE_DATA);
    }

private:
    void propose(const AutoCompletionQueryData& query, std::string_view kind);

    Inject<AutoCompletionSignal> _autoCompletionSignal;
};

}  // namespace korvadia
