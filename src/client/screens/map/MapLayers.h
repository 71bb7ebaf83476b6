#pragma once

#include <array>
#include <map>
#include <vector>

#include "models/map/BaseTileElement.h"
#include "stage/DisplayObject.h"
#include "stage/QuadBatch.h"
#include "stage/Texture.h"

// The layers of the map. They draw their pictures by themselves, so scrolling the map makes and removes no views.
namespace korvadia {

class MapAtlases;

// The sea, as far as it is visible. It takes the touches for everything on the map.
class MapWater : public DisplayObject {
public:
    MapWater(const MapAtlases& atlases, double side);
    Rect localBounds() const override { return {0, 0, _side, _side}; }

private:
    void draw(Painter& painter) override;

    const Ref<Texture> _texture;
    const double _side;
};

// Draws an island whole as long as at least one of its tiles is added.
class IslandLayer : public DisplayObject {
public:
    explicit IslandLayer(const MapAtlases& atlases) : _atlases(atlases) { set_touchable(false); }

    void add(const BaseTileElement& slice);
    void remove(const BaseTileElement& slice);

private:
    struct BatchVO {
        explicit BatchVO(const BaseTileElement& slice);
        auto operator<=>(const BatchVO&) const = default;

        int type, x, y;
    };

    void draw(Painter& painter) override;

    const MapAtlases& _atlases;
    std::map<BatchVO, int> _slices;
    std::array<Ref<QuadBatch>, 64> _islandBatches;  // by the island's type
};

// Whether two elements show the same thing, as new data bring new elements. Free places may share an id, so the
// position counts, too.
inline bool isSameThing(const BaseTileElement& a, const BaseTileElement& b) {
    return a.id == b.id && a.xAbsolute == b.xAbsolute && a.yAbsolute == b.yAbsolute && a.itemType == b.itemType;
}

struct MapImage {
    Ref<BaseTileElement> data;
    Ref<Texture> texture;
    Rect bounds;
};

// Draws single pictures. A picture further south lies in front, in whatever order they were added.
class ImageLayer : public DisplayObject {
public:
    explicit ImageLayer(std::string_view name);

    void add(Ref<BaseTileElement> element, Ref<Texture> texture);
    void remove(const BaseTileElement& element);
    const std::vector<MapImage>& get_images() const { return _images; }
    Ref<BaseTileElement> interactiveAt(Point place) const;
    Ref<BaseTileElement> nearestTo(Point place, double reach) const;

    void set_pressed(Ref<BaseTileElement> element);  // the highlight stays if a new element takes the place of this one

private:
    void draw(Painter& painter) override;

    std::vector<MapImage> _images;
    Ref<BaseTileElement> _pressed;
};

}  // namespace korvadia
