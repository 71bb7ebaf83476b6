#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/Callable.h"
#include "device/Http.h"

namespace korvadia {

// Pixels are RGBA, multiplied by their alpha, as textures take them.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    bool isEmpty() const { return pixels.empty(); }
};

// PNG, JPEG or WebP. What is none of them, damaged or too large gives an empty picture. From any thread.
Picture decodePicture(std::string_view bytes);

// Fetches one picture and decodes it in the background. When its owner ends, so does the loading.
class PictureLoader : public Listener {
public:
    // `done` or `failed`, which is told why, is called once, in a later turn.
    PictureLoader(Callable<Picture&> done, Callable<const std::string&> failed)
        : _done(std::move(done)), _failed(std::move(failed)) {}

    void load(const std::string& url, bool bypassCaches = false);
    void cancel();

private:
    void onAnswer(HttpResponse& response);
    void onDecoded(Picture& picture);

    Callable<Picture&> _done;
    Callable<const std::string&> _failed;
    Ref<HttpExchange> _exchange;
};

}  // namespace korvadia
