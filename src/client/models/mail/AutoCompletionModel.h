#pragma once

#include <string>
#include <vector>

#include "server/sync/ReadingModel.h"

namespace korvadia {

// What the player has typed, and among what it is searched.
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
    std::string playerName;  // whose it is, to be shown beside it; perhaps empty
};

// Who has asked for names hears of them, perhaps of none.
class AutoCompletionSignal : public Signal<const std::vector<Ref<AutoCompletionResponseData>>&, std::string_view> {
public:
    static constexpr std::string_view BB_CODE_DATA = "BB_CODE_DATA", RECIPIENT_DATA = "RECIPIENT_DATA";
};

// The code that the player has chosen for the text which he is writing.
class LinkBBCodeSignal : public Signal<const std::string&> {};

// Proposes names that begin with what the player types. He hears only of what he has typed last.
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
