#pragma once

#include <span>

#include "models/buildings/BuildingStaticData.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/ReadingMediator.h"
#include "widgets/holder/SingleScreenHolder.h"

namespace korvadia {

class ImageWithBorder;

// A building's own screen: titled with its name, and a column of parts that stays hidden until there are data.
class BuildingScreen : public BaseSingleScreen {
public:
    const std::string& get_buildingId() const { return _buildingId; }

protected:
    explicit BuildingScreen(std::string_view buildingId = {});
    void initializeComponents() override;
    const BuildingStaticData& building() const;

    // Shows the parts, or that the town lacks the building. Gives back what it was told.
    bool showParts(bool isBuilt = true);
    LayoutGroup* addBeside(Ref<ImageWithBorder> picture);  // gives the column to its right
    void addPictureAndDescription();
    void addHeading(const std::string& text);

    std::string _buildingId;
    LayoutGroup* const _parts;
};

// Where several buildings share a screen.
struct BuildingView {
    static std::string_view buildingOf(std::span<const BuildingView> views, std::string_view viewstateId);

    std::string_view buildingId, viewstateId, screenId;
};

}  // namespace korvadia
