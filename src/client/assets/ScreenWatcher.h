#pragma once

#include <vector>

#include "core/Signal.h"

namespace korvadia {

class DisplayObject;
class IAssetLoadedImage;
class IContentHideable;
class LoadingUISignal;
struct Event;

// Hides a screen's content while its pictures are being loaded. If the loading indicator shows when the screen opens,
// the content stays hidden until the indicator has gone.
class ScreenWatcher : public Listener {
public:
    // `screen` is an IContentHideable. Without the signal only pictures count.
    ScreenWatcher(DisplayObject& screen, LoadingUISignal* loader = nullptr);

    bool get_imagesAreLoading() const { return !_loadingImages.empty(); }
    void checkLoading();

private:
    void checkForAssetLoadedImages(DisplayObject& view);
    void checkLoadingStatus(IAssetLoadedImage& image);
    void onAdded(Event& event);
    void onLoadingChange(bool isShown);

    DisplayObject& _view;
    IContentHideable& _screen;
    std::vector<IAssetLoadedImage*> _loadingImages;
    bool _loading = false, _firstLoadingFinished = false, _atLeastOneAssetWasAdded = false;
};

}  // namespace korvadia
