/*
 * Passes the wiring functions of the features to the context in one call. The functions are
 * declared here without their headers, so a name that has no definition shows up only at link
 * time.
 */
#include "shell/Features.h"

#include "core/Context.h"

namespace korvadia {

void wireAccount(Wiring&);
void wireActivities(Wiring&);
void wireAssets(Wiring&);
void wireDialogs(Wiring&);
void wireFarm(Wiring&);
void wireGods(Wiring&);
void wireHide(Wiring&);
void wireMap(Wiring&);
void wireMain(Wiring&);
void wireNavigation(Wiring&);
void wirePlayer(Wiring&);
void wirePremium(Wiring&);
void wireProduction(Wiring&);
void wireQuests(Wiring&);
void wireServer(Wiring&);
void wireShell(Wiring&);
void wireSound(Wiring&);
void wireSpecial(Wiring&);
void wireTemple(Wiring&);
void wireTown(Wiring&);
void wireWall(Wiring&);
void wireWarehouse(Wiring&);

void wireFeatures(Context& context) {
    // A feature needs a declaration above and an entry here; with the declaration alone it
    // compiles but is not wired.
    context.wire({wireShell,      wireServer,  wireAssets, wireDialogs,  wireNavigation, wireMain,
                  wireSound,      wireAccount, wirePlayer, wirePremium,  wireTown,       wireMap,
                  wireActivities, wireGods,    wireQuests, wireFarm,     wireHide,       wireProduction,
                  wireSpecial,    wireTemple,  wireWall,   wireWarehouse});
}

}  // namespace korvadia
