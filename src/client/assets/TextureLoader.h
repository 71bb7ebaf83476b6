#pragma once

#include "device/PictureLoader.h"
#include "stage/Texture.h"

namespace korvadia {

// Fetches one picture after another as textures. A new question takes the place of the one before.
class TextureLoader : public Listener {
public:
    explicit TextureLoader(Callable<Ref<Texture>> done) : _done(std::move(done)) {}  // none: there is no such picture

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
