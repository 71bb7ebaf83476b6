#pragma once

#include "device/PictureLoader.h"
#include "stage/Texture.h"

namespace korvadia {

// Fetches single pictures as textures. A new request replaces the one before.
class TextureLoader : public Listener {
public:
    // null: the picture could not be loaded
    explicit TextureLoader(Callable<Ref<Texture>> done) : _done(std::move(done)) {}

    void load(const std::string& url, bool bypassCaches = false) { _loader.load(url, bypassCaches); }
    void cancel() { _loader.cancel(); }

private:
    void onLoaded(Picture& picture);
    void restore(Texture& texture, int number);

    Callable<Ref<Texture>> _done;
    PictureLoader _loader{{this, &TextureLoader::onLoaded}, {this, [this] { _done(nullptr); }}};
    Picture _latest;
    int _number = 0;
};

}  // namespace korvadia
