#pragma once

#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Rect.h"
#include "core/Ref.h"

namespace korvadia {

struct BuildingDependency {
    // as `level`: the building has an earlier order that must end first
    static constexpr int WAITS_FOR_EARLIER_ORDER = std::numeric_limits<int>::max();

    std::string buildingType;
    int level = 0;
};

// A looping animation in the town's picture.
struct BuildingAnimation {
    std::string textureId;  // the names of its frames begin with this
    int childIndex = 0;     // its place among the building's pictures, 0 at the back
    std::optional<Point> offset;
    std::optional<int> layer;
};

// The properties of a building that don't change while the player is in a world. Positions are design pixels of the
// town's picture.
struct BuildingStaticData : Counted {
    using Textures = std::vector<std::string>;
    template <class T>
    using ByStage = std::map<int, T>;  // a stage without pictures has no entry

    int getImageStage(int level) const;  // 0 if the building isn't built
    int getConstructionStage(int level) const { return std::max(1, getImageStage(level)); }

    std::string id;
    std::string name;
    std::string description;
    int maxLevel = 0;
    std::vector<BuildingDependency> dependencies;
    std::string_view buildingGroup;
    int renderIndex = 0;  // the lowest lies farthest back
    bool isResourceBuilding = false;
    std::string iconTextureId;

    std::vector<int> dataHolderImageLevels;  // the levels at which a new stage begins
    ByStage<Textures> dataHolderImageTextureIds;
    ByStage<Textures> dataHolderImageConTextureIds;
    ByStage<std::vector<BuildingAnimation>> dataHolderImageAniTextureIds;

    std::vector<Point> hitArea;
    Point buildingInfoPosition;
    std::optional<Point> buildingHighlightAnimationPosition;
    double buildingHighlightSize = std::numeric_limits<double>::quiet_NaN();
    Rect guidanceHighlight;
};

}  // namespace korvadia
