/*
 * Keeps a list of the loading pictures on a screen and shows the content only when that list is
 * empty and the loading indicator does not hold it back. Pictures are found by walking the view
 * tree, first at construction and then below each added view. After that, a loading picture
 * reports through its signal, and both pictures and indicator lead to checkLoading, which decides
 * the visibility anew.
 */
#include "assets/ScreenWatcher.h"

#include <algorithm>

#include "assets/IAssetLoadedImage.h"
#include "assets/ViewContracts.h"
#include "core/Callable.h"
#include "core/Loop.h"
#include "messages/LoadingUISignal.h"
#include "stage/Container.h"

namespace korvadia {

ScreenWatcher::ScreenWatcher(DisplayObject& screen, LoadingUISignal* loader)
    : _view(screen), _screen(dynamic_cast<IContentHideable&>(screen)) {
    screen.on(DisplayObject::ADDED, this, &ScreenWatcher::onAdded);
    checkForAssetLoadedImages(screen);
    if (!loader) return;
    loader->add(this, &ScreenWatcher::onLoadingChange);
    // Runs later from the loop. If the indicator is not showing by then, the first loading counts
    // as finished, and the indicator no longer hides the content afterwards.
    Loop::current().post(Callable<>(this, [this] { _firstLoadingFinished |= !_loading; }));
}

void ScreenWatcher::onAdded(Event& event) {
    if (auto* const added = dynamic_cast<DisplayObject*>(event.target)) checkForAssetLoadedImages(*added);
}

void ScreenWatcher::checkForAssetLoadedImages(DisplayObject& view) {
    if (auto* const image = dynamic_cast<IAssetLoadedImage*>(&view)) checkLoadingStatus(*image);
    auto* const container = dynamic_cast<Container*>(&view);
    for (int i = 0; container && i < container->numChildren(); ++i) checkForAssetLoadedImages(*container->childAt(i));
}

void ScreenWatcher::checkLoadingStatus(IAssetLoadedImage& image) {
    if (image.get_isLoading()) {
        // The same picture can be met again when a view above it is added, so it is listed only
        // once.
        if (std::ranges::find(_loadingImages, &image) == _loadingImages.end()) _loadingImages.push_back(&image);
        image.loadingChangedSignal.add(this, &ScreenWatcher::checkLoadingStatus);
        // Stays set from here on; a screen on which no picture was ever loading sends no loaded
        // event.
        _atLeastOneAssetWasAdded = true;
    } else {
        std::erase(_loadingImages, &image);
    }
    checkLoading();
}

void ScreenWatcher::onLoadingChange(bool isShown) {
    _loading = isShown;
    if (!isShown) _firstLoadingFinished = true;
    checkLoading();
}

void ScreenWatcher::checkLoading() {
    const bool isVisible = (!_loading || _firstLoadingFinished) && !get_imagesAreLoading();
    _screen.set_contentVisible(isVisible);
    if (!isVisible || !_atLeastOneAssetWasAdded) return;
    if (auto* const screen = dynamic_cast<IScreenLoadedEventDispatchable*>(&_view)) screen->dispatchScreenLoadedEvent();
}

}  // namespace korvadia
