/*
 * Turns the events that bubble up from the assignment frames into orders to the `HeroesMetaModel`.
 * An assignment goes out at once, while an unassignment or a cancelled journey first passes
 * through `ask`, which shows a dialog and sends the order on confirmation. `serve` connects a
 * screen to all this and also starts the check for overdue news.
 */
#include "screens/heroes/HeroAssignments.h"

#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/town/TownModel.h"
#include "screens/heroes/HeroAssignmentFrame.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

// What differs between the two questions. `order` points to the method of the model to call, so
// `ask` can serve both.
struct HeroAssignments::Question {
    bool isAboutJourney;
    std::string headline, text;
    void (HeroesMetaModel::*order)(const std::string& heroType, int homeTownId);
};

void HeroAssignments::serve(EventSource& screen) {
    screen.on(HeroAssignmentFrame::ASSIGN_HERO, this, [this](Ref<PlayerHeroData> hero) {
        // The hero goes to the town that is active when the event arrives.
        _meta->assignHeroToTown(hero->heroType, _towns->get_activeTownId());
    });
    screen.on(HeroAssignmentFrame::UNASSIGN_HERO, this, [this](Ref<PlayerHeroData> hero) {
        ask(hero, {false, _gettext("Unassign"),
                   _gettext("Do you really want to cancel the assignment of the hero: %1s?",
                            _staticHeroes->getNameOf(hero->heroType)),
                   &HeroesMetaModel::unassignHeroFromTown});
    });
    screen.on(HeroAssignmentFrame::CANCEL_ASSIGNMENT, this, [this](Ref<PlayerHeroData> hero) {
        ask(hero, {true, _gettext("a hero's journey|Cancel"),
                   _gettext("Do you really want to cancel the ongoing assignment of the hero: %1s?",
                            _staticHeroes->getNameOf(hero->heroType)),
                   &HeroesMetaModel::cancelTownAssignment});
    });
    _news.start([this](double now) { return _heroes->isNewsDue(now); });
}

// Asks before a hero leaves the town. The question closes by itself if the hero arrives or leaves meanwhile.
void HeroAssignments::ask(const Ref<PlayerHeroData>& hero, const Question& question) {
    // `order` is copied out of `question`, which is a temporary of the caller and gone by the time
    // the player answers.
    const auto dialog =
        make<DialogData>(question.headline, question.text, Callable<>(this, [this, hero, order = question.order] {
                             ((*_meta).*order)(hero->heroType, hero->homeTownId);
                         }));
    // Looks the hero up by id each time, as the state in the model counts and not the record at
    // the time of asking. A question about a journey needs a travelling hero, one about an
    // unassignment needs a hero who isn't travelling, and both lapse if the home town has changed.
    dialog->isDue = [this, id = hero->id, home = hero->homeTownId, isAboutJourney = question.isAboutJourney] {
        const auto now = _heroes->getPlayerHeroById(id);
        return now && now->get_isAssignedToTown() && now->homeTownId == home &&
               now->isTravellingToCity(_heartbeat->get_currentServertime()) == isAboutJourney;
    };
    _showDialog->dispatch(dialog);
}

}  // namespace korvadia
