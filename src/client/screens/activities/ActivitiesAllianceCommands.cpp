/*
 * Lists the temples against or for which the alliance has movements, with the number of attacks
 * and supports for each. The mediator reads the movements from AllianceCommands when it is
 * registered and again at each update signal, and passes the whole list to the view. A tap on a
 * row travels as an event to the screen, where the mediator takes the temple's id from it and
 * dispatches the signal that opens the temple's info.
 */
#include "messages/ViewStates.h"
#include "models/olympus/AllianceCommands.h"
#include "models/olympus/OlympusSignals.h"
#include "screens/activities/ActivityListScreen.h"
#include "ui/BaseMediator.h"
#include "ui/captions/ImageWithBorder.h"
#include "widgets/movements/MovementsTexturesHelper.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

class AllianceTempleMovement : public PlaceRow<AllianceTempleMovementVO> {
public:
    AllianceTempleMovement() {
        const auto icon =
            make<ImageWithBorder>(std::string(MovementsTexturesHelper::getCommandTextureById("attack_sea")));
        icon->set_squareLength(scaled(76));
        _name->set_textFormat(TextFormatPool::getDefaultText());
        // The base class has already filled the body, so index 0 is needed to put the icon in
        // front; the arrow is simply appended at the end.
        _body->addChildAt(icon, 0);
        _body->add<AssetLoadedImage>("icon-button-next");
    }

private:
    void show(const AllianceTempleMovementVO& movement) override {
        _name->set_text(movement.temple_name);
        _attackAmount->set_number(movement.count_attacks);
        _supportAmount->set_number(movement.count_supports);
    }

    // Attacks are added before supports, and the order of declaration sets the order of the two
    // figures.
    Figure* _attackAmount = _figures->add<Figure>("unit_function_off_icon");
    Figure* _supportAmount = _figures->add<Figure>("unit_function_def_icon");
};

// The temples to which the alliance has troops under way.
class ActivitiesAllianceCommands : public ActivityListScreen {
public:
    ActivitiesAllianceCommands() : ActivityListScreen(_gettext("No Alliance Commands")) {
        _list->set_rowClass<AllianceTempleMovement>();
    }
    void set_movements(const std::vector<Ref<AllianceTempleMovementVO>>& movements) { _list->refresh(movements); }
};

class ActivitiesAllianceCommandsMediator : public BaseMediator<ActivitiesAllianceCommands> {
    void onRegister() override {
        _commands->get_updateSignal().add(this, &ActivitiesAllianceCommandsMediator::showMovements);
        _view->on(AllianceTempleMovement::TAPPED, this, [this](Ref<AllianceTempleMovementVO> movement) {
            _openTemple->dispatch(movement->temple_id, false);
        });
        // The update signal tells of later changes, so the present movements are shown here.
        showMovements();
    }

    void showMovements() { _view->set_movements(_commands->getDataForView()); }

    Inject<AllianceCommands> _commands;
    Inject<OlympusTempleInfoOpenSignal> _openTemple;
};

void wireActivitiesAllianceCommands(Wiring& wiring) {
    wiring.holderScreen<ActivitiesAllianceCommands, ActivitiesAllianceCommandsMediator>(ViewStates::ACTIVITIES,
                                                                                        "ActivitiesAllianceCommand");
}

}  // namespace korvadia
