#pragma once

#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "server/Session.h"
#include "server/api/Waiting.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

// A world that the player can enter.
struct World : Counted {
    static Ref<World> parse(Json rawData);
    // Recommended worlds come first, then the newest.
    static bool compareByBestStartedAndRank(const World& a, const World& b);
    bool get_isClosed() const;

    std::string id;  // begins with its market's id
    std::string name;
    bool isPlayingOn = false;
    int startedAt = 0, endedAt = 0, loggedInAt = 0;
    bool isMarkedAsBest = false;
    int rank = 0;
    std::string type;
    std::string description;
    JsonValue worldConfig;
    JsonValue worldBoosts;
};

class WorldListModel : public BaseModel {
public:
    using Worlds = std::vector<Ref<World>>;

    void loadWorlds();
    void giveUp();  // ignores the answer that is still to come
    void reset() { giveUp(); }
    // null before the first load, and after one that has failed
    const Worlds* get_worldList() const { return _isLoaded ? &_worldList : nullptr; }

    Signal<> updateWorldsSignal;

private:
    void onWorlds(Json result, int request);
    void onWorldsFailed(AError& error, int request);

    Worlds _worldList;
    int _request = 0;
    bool _isLoaded = false;
    Waiting _waiting;
    Inject<Session> _session;
};

}  // namespace korvadia
