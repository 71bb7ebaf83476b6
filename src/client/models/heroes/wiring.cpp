/*
 * Registers the models of the heroes and the signal that PlayerHeroesModel injects. The static
 * heroes go to the holder of static models, and the three models that take updates go to the other
 * holder, each under a name.
 */
#include "foundation/Wiring.h"

#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/HeroesRecruitmentModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "server/sync/StaticModelHolder.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireHeroes(Wiring& wiring) {
    wiring.signal<PlayerHeroUpdateSignal>();

    wiring.model<HeroesMetaModel>();
    wiring.model<HeroesRecruitmentModel>();
    wiring.model<PlayerHeroesModel>();
    wiring.model<StaticHeroesModel>();

    wiring.entry<StaticModelHolder>([](StaticModelHolder& models) { models.add(classOf<StaticHeroesModel>); });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // These names are plain text, so the compiler can't notice a misspelled one. "PlayerHero"
        // is also the notification type that PlayerHeroData gives for its timer.
        models.add("Heroes", classOf<HeroesMetaModel>);
        models.add("HeroesRecruitment", classOf<HeroesRecruitmentModel>);
        models.add("PlayerHero", classOf<PlayerHeroesModel>);
    });
}

}  // namespace korvadia
