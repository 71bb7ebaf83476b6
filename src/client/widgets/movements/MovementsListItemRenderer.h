#pragma once

#include "models/commands/IngameCommandData.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class ConstructionTime;
class ImageWithBorder;

// A movement of troops in a list: where they go, and how long that takes. A subclass needs a mediator that tells it the
// time.
class MovementsListItemRenderer : public BaseSingleSelectItemRenderer<IngameCommandData>, public IHeartbeatClient {
public:
    static constexpr EventId<Ref<IngameCommandData>> CANCEL{"CancelTroopMovement"};  // bubbles

    struct Styles {
        const char* title = "TRAJAN YELLOW_TEXT";
        const char* destination = "TRAJAN BEIGE_TEXT";
        const char* time = "travel-time";
        bool isTimeFirst = false;  // and the title last
        bool isIconFirst = false;  // the icon stands before the arrow, whatever the direction
    };

    MovementsListItemRenderer() : MovementsListItemRenderer(Styles()) {}
    void onHeartbeat(double currentTimeMs) override;

protected:
    explicit MovementsListItemRenderer(Styles styles);

    virtual std::string getTravelTime(const IngameCommandData& command) const;
    virtual bool isDetailArrowVisible(const IngameCommandData& command) const { return command.get_hasDetailScreen(); }
    virtual bool isCancelButtonVisible(const IngameCommandData& command) const { return command.isCancelable; }

    void show(const IngameCommandData& command) override;
    void updateLayout() override;
    bool takesTaps() const override { return get_item() && get_item()->get_hasDetailScreen(); }
    void tapped() override { onButtonTriggeredHandler(); }
    void onButtonTriggeredHandler() override { Row::tapped(); }  // bubbles TAPPED

    int _currentServerTimeInSec = 0;

private:
    void showNames(const IngameCommandData& command, double room);

    const bool _isTimeFirst, _isIconFirst;
    AssetLoadedImage* _arrow = add<AssetLoadedImage>("arrow_outgoing");
    ImageWithBorder* _commandTypeImage;
    Label *_commandTypeTextrenderer, *_commandDestinationTextrenderer;
    ConstructionTime* _travelTime;
    Button* _cancelButton = add<Button>("cancel-button");
    AssetLoadedImage* _detailArrow = add<AssetLoadedImage>("icon-button-next");
    AssetLoadedScale3Image* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
};

}  // namespace korvadia
