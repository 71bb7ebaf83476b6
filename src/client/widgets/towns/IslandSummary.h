#pragma once

#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
struct IslandInfoVo;

// An island's plentiful and its rare resource, beside its number, its ocean and its free places.
class IslandSummary : public LayoutGroup {
public:
    IslandSummary();

    void show(const IslandInfoVo& island);

private:
    AssetLoadedImage *_plenty, *_rare;
    ImageWithText *_island, *_ocean, *_freePlaces;
};

}  // namespace korvadia
