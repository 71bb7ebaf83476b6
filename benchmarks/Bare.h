#pragma once

#include <map>

#include "Machine.h"
#include "assets/IAssetLoadedImage.h"
#include "playtest/PracticeGame.h"
#include "playtest/Sight.h"
#include "stage/Image.h"
#include "stage/Stage.h"

namespace korvadia::bench {

// Hides the game as long as it exists. What is drawn meanwhile shows the least that a frame can cost.
class Bare {
public:
    explicit Bare(Stage& stage) : _hidden(childrenOf(stage)) {
        std::erase_if(_hidden, [](auto* layer) { return !layer->get_visible(); });
        for (auto* layer : _hidden) layer->set_visible(false);
    }
    ~Bare() {
        for (auto* layer : _hidden) layer->set_visible(true);
    }
    Bare(const Bare&) = delete;

private:
    std::vector<DisplayObject*> _hidden;
};

// The pictures in sight, also those around a page, but for the map's own. They are read from their files and drawn once
// more without the game: the least that a first look at them can cost.
class BarePictures {
public:
    explicit BarePictures(PracticeGame& game) : _game(game) {
        const Sight sight(game.get_stage());
        for (auto& thing : sight.get_things())
            if (const auto* const image = thing.as<IAssetLoadedImage>())
                if (const auto id = as<AtlasTextureId>(image->get_textureId())) _pictures.push_back({id, thing.place});
    }

    double ms() {
        Stage& stage = _game.get_stage();
        const Bare bare(stage);
        double best = INFINITY;
        for (int run = 0; run < 3; ++run) {
            auto* const layer = stage.add<Container>();
            best = std::min(best, processorMs([&] {
                                readFiles();
                                // a clip's first picture has a longer name than the clip
                                for (auto& [id, place] : _pictures) {
                                    auto& atlas = *_atlases[id->atlas.get()];
                                    auto* const image = layer->add<Image>(atlas.getTextures(id->textureName).at(0));
                                    image->place(place.x, place.y);
                                    image->resize(place.width, place.height);
                                }
                                stage.step(0);
                                stage.pixelAt(0, 0);
                            }));
            layer->removeFromParent(true);
        }
        return best;
    }

private:
    void readFiles() {
        _atlases.clear();
        for (auto& [id, place] : _pictures) {
            auto& atlas = _atlases[id->atlas.get()];
            if (atlas) continue;
            const FileBytes file = Files::current().open(*id->atlas->atfFile);
            atlas = make<TextureAtlas>(make<AtfPicture>(file, Callable<>()), id->atlas->xml);
        }
        _game.loop.settle();
    }

    struct Picture {
        Ref<AtlasTextureId> id;
        Rect place;
    };
    PracticeGame& _game;
    std::vector<Picture> _pictures;
    std::map<const Atlas*, Ref<TextureAtlas>> _atlases;
};

}  // namespace korvadia::bench
