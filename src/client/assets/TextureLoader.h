#pragma once

#include "device/PictureLoader.h"
#include "stage/Texture.h"

namespace korvadia {

// Fetches single pictures as textures. A new request replaces the one before.
class TextureLoader : public Listener {
public:
    // null: the picture could not be loaded
    explicit TextureLoader(Callable<Ref<Texture>> done) : _done(std::move(done)) {}

    void load(const std::string& url, bool bypassCaches = false) { _loader.load(_url = url, bypassCaches); }
    void cancel() { _loader.cancel(); }

private:
    void onLoaded(Picture& picture);
    void onFailed(const std::string& cause);
    void restore(Texture& texture, int number);

    Callable<Ref<Texture>> _done;
    PictureLoader _loader{{this, &TextureLoader::onLoaded}, {this, &TextureLoader::onFailed}};
    std::string _url;
    Picture _latest;
    int _number = 0;
};

}  // namespace korvadia
