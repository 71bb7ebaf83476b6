#pragma once

#include "assets/ViewContracts.h"
#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"
#include "ui/scroll/ContentScrollContainer.h"

namespace korvadia {

class RetryNote;
struct BuildingStaticData;

// A screen of a holder: a scroll area below the header and the tabs. A subclass makes its parts, fills them in
// `refreshData`, and places in `refreshLayout` those that no layout places.
class BaseScreen : public Screen,
                   public IContentHideable,
                   public IRetryOffering,
                   public IBaseScreenHolderItem,
                   public IInitialDataExpecter {
public:
    BaseScreen();

    // `set_data` refreshes the screen even with the same data. With empty data the screen stays as it is.
    const Value& get_data() const { return _data; }
    virtual void set_data(Value data);
    void update(const Value& data) override { set_data(data); }
    void set_navVo(Ref<NavigationVO> navVo) override { _navVO = std::move(navVo); }
    const Ref<NavigationVO>& get_navVo() const { return _navVO; }
    Value get_deeplinkData() const { return _navVO ? _navVO->deeplinkData : Value(); }
    void set_contentVisible(bool isVisible) override { set_visible(isVisible); }
    void offerRetry(bool hasFailed) override;
    void setProperty(std::string_view name, const Value& value) override;

    // Shows "… (not available)" in place of the content, for a building that the town lacks.
    virtual void showBuildingInfo(const BuildingStaticData& building);
    virtual void hideBuildingInfo();
    // adds an advisor's offer below the content, while he is not hired
    void addPromotionFrame(std::string_view advisor);

    ContentScrollContainer& get_contentContainer() const { return *_contentContainer; }
    virtual int get_scaledTopPadding() const { return toPixels(BG_PADDING_TOP); }
    int get_scaledBottomPadding() const { return toPixels(BG_PADDING_BOTTOM); }

    void dispose() override;

protected:
    // Called when the screen is first shown.
    virtual void setPaddings();
    virtual void initializeComponents() {}
    // `refreshData` is called after new data, `refreshLayout` also after a new size.
    virtual void refreshData() {}
    virtual void refreshLayout();
    virtual void onButtonTriggered(Ref<Counted>) {}  // hears TRIGGERED from the parts
    virtual void cleanup() {}                        // called before the mediator's onDispose
    // parts that stay when a note replaces the content
    virtual std::vector<DisplayObject*> get_frame() const { return {}; }

    // Call one of these first in `refreshLayout`.
    void setDefaultContentContainerDimensions() { layOutContent(0); }
    void setContentContainerDimensionsWithEditbar(Control& editBar);
    void setContentContainerDimensionsWithCustomHeight(int customHeight) { BaseScreen::layOutContent(customHeight); }
    virtual void setContentContainerDimensionsTopPadding();
    virtual void setContentContainerDimensionsBottomPadding(int bottomPadding = 0);
    virtual void layOutContent(double freeBelow);
    void refreshFallbackContainer();

    void initialize() override;
    void draw() override;
    void childLayoutChanged(DisplayObject& child) override;
    static int toPixels(int designSize);

    const Ref<ContentScrollContainer> _contentContainer;
    Rect _visibleRect;  // the size of the visible part of the content, without margins
    int _horizontalCenterX = 0;
    Value _data;
    Ref<NavigationVO> _navVO;
    int BG_PADDING_TOP = 0, BG_PADDING_BOTTOM = 0;  // design sizes
    Control* _promotionFrame = nullptr;

private:
    void fitStage();

    ContentScrollContainer* _fallbackContentContainer = nullptr;
    RetryNote* _retry = nullptr;
};

// A screen of a holder without tabs.
class BaseSingleScreen : public BaseScreen {
public:
    explicit BaseSingleScreen(bool showTopGradient = false) { _contentContainer->set_showTopGradient(showTopGradient); }

protected:
    void setPaddings() override;
};

}  // namespace korvadia
