#pragma once

#include "models/domination/RankingVo.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

// The ranking of alliances by the time for which they have held Olympus. The old ranking stays until a new one has
// come.
class OlympusRankingModel : public ReadingModel {
public:
    void read();
    void reset();

    const std::vector<Ref<RankingVo>>& get_ranking() const { return _ranking; }
    bool hasRankingData() const { return !_ranking.empty(); }

    Signal<> readSuccessSignal;

private:
    void parseData(Json answer);
    static Ref<RankingVo> parseRankingEntry(int rank, Json entry);

    std::vector<Ref<RankingVo>> _ranking;
};

}  // namespace korvadia
