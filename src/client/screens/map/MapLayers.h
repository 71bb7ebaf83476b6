#pragma once

#include <array>
#include <map>
#include <vector>

#include "models/map/BaseTileElement.h"
#include "stage/DisplayObject.h"
#include "stage/QuadBatch.h"
#include "stage/Texture.h"

// The layers of the map draw their pictures by themselves: however far it is thrown, no view comes or goes.
namespace korvadia {

class MapAtlases;

// The sea, as far as one can see. It takes the touches for all that stands in it.
class MapWater : public DisplayObject {
public:
    MapWater(const MapAtlases& atlases, double side);
    Rect localBounds() const override { return {0, 0, _side, _side}; }

private:
    void draw(Painter& painter) override;

    const Ref<Texture> _texture;
    const double _side;
};

// An island is drawn whole for as long as one of its slices is here.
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
    std::array<Ref<QuadBatch>, 64> _islandBatches;  // by type
};

// New data bring new elements. An id alone may not tell free places apart.
inline bool isSameThing(const BaseTileElement& a, const BaseTileElement& b) {
    return a.id == b.id && a.xAbsolute == b.xAbsolute && a.yAbsolute == b.yAbsolute && a.itemType == b.itemType;
}

struct MapImage {
    Ref<BaseTileElement> data;
    Ref<Texture> texture;
    Rect bounds;
};

// Single pictures. What stands further south lies in front, whenever it came.
class ImageLayer : public DisplayObject {
public:
    explicit ImageLayer(std::string_view name);

    void add(Ref<BaseTileElement> element, Ref<Texture> texture);
    void remove(const BaseTileElement& element);
    const std::vector<MapImage>& get_images() const { return _images; }
    Ref<BaseTileElement> interactiveAt(Point place) const;
    Ref<BaseTileElement> nearestTo(Point place, double reach) const;

    void set_pressed(Ref<BaseTileElement> element);  // also whatever takes its place

private:
    void draw(Painter& painter) override;

    std::vector<MapImage> _images;
    Ref<BaseTileElement> _pressed;
};

}  // namespace korvadia
