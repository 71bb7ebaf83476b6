#pragma once

#include "core/Inject.h"
#include "models/heroes/PlayerHeroData.h"
#include "server/sync/OverdueNews.h"

namespace korvadia {

class EventSource;
class HeartbeatModel;
class HeroesMetaModel;
class PlayerHeroesModel;
class ShowDialogSignal;
class StaticHeroesModel;
class TownModel;

// Carries out what the `HeroAssignmentFrame`s of a screen ask for, and asks for news when a journey or a cure has
// ended.
class HeroAssignments : public Listener {
public:
    void serve(EventSource& screen);

private:
    struct Question;
    void ask(const Ref<PlayerHeroData>& hero, const Question& question);

    Inject<HeartbeatModel> _heartbeat;
    Inject<HeroesMetaModel> _meta;
    Inject<PlayerHeroesModel> _heroes;
    Inject<ShowDialogSignal> _showDialog;
    Inject<StaticHeroesModel> _staticHeroes;
    Inject<TownModel> _towns;
    OverdueNews _news;
};

}  // namespace korvadia
