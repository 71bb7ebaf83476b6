#pragma once

#include <map>

#include "assets/ViewContracts.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"
#include "ui/scroll/ScrollPlace.h"
#include "ui/tabs/TabBar.h"
#include "widgets/holder/SubscreenTransitionManager.h"

namespace korvadia {

class ScreenHeader;
class ScreenHeaderLeaves;
class SimpleBackground;
class ViewstateChangedSignal;

// Properties for the holder's first screen, as `deeplinkAdditionalProperties` of the navigation.
struct ScreenPropertiesVo : Counted {
    explicit ScreenPropertiesVo(IBaseScreenHolderItem::Properties properties) : properties(std::move(properties)) {}
    IBaseScreenHolderItem::Properties properties;
};

// Fills the stage with a header, perhaps tabs, and one of its screens, which a subclass adds in `preinitialize`. The
// header's back button leads through the screens that were shown, and then out of the holder.
class BaseScreenHolder : public Control,
                         public IContentHideable,
                         public IRetryOffering,
                         public IInitialDataExpecter,
                         public IBackStepper {
public:
    using Properties = IBaseScreenHolderItem::Properties;

    BaseScreenHolder();
    ~BaseScreenHolder() override;

    void set_navVo(Ref<NavigationVO> navVo) override { _navVO = std::move(navVo); }
    Value get_deeplinkData() const { return _navVO->deeplinkData; }
    void set_viewStateChangedSignal(ViewstateChangedSignal* signal) { _viewStateChangedSignal = signal; }
    void set_contentVisible(bool isVisible) override { set_visible(isVisible); }
    void offerRetry(bool hasFailed) override;  // on each screen that shows the holder's data

    // The properties stay with the id, for later showings too.
    virtual void onChangeScreen(const std::string& screenId, const Properties& screenProperties = {});
    void onChangeHeaderTitle(const std::string& title);
    void onHandleBackbutton();
    bool stepBack() override;  // for the back key: closes what the screen has open, or a detail

    // Where the player was in the holder. The way back makes the holder anew, and leads there.
    struct Place {
        ScrollPlace screen, listBehind;  // the list is the one behind an open detail
        std::string reopenedId;          // of that detail, if it opens again
        Value reopenedData;
    };
    Place get_place() const;
    void returnTo(const Place& place);

    // During a slide, the next three functions concern the new screen.
    virtual void updateScreenData(const Value& data);
    IBaseScreenHolderItem* get_activeScreen() const;
    const std::string& get_activeScreenID() const { return _navigator->get_activeScreenID(); }

protected:
    // A subclass sets `_headerTitle` and adds its screens here. The mediator's `preRegister` has run before.
    virtual void preinitialize() = 0;
    virtual void onScreenNavigatorChanged() {}  // when a change of screen has ended
    virtual bool isReadByHolder(const std::string&) const { return true; }

    // Without a factory, the row of `wiring.holderScreen` makes the screen.
    void addTabbarScreen(const std::string& screenId, std::string label, Factory<DisplayObject> screen = {});
    void addScreenWithoutTabbarButton(const std::string& screenId = "singleScreenId",
                                      Factory<DisplayObject> screen = {});
    // False for `useBackButton`: the back key leaves the whole holder, not only the detail.
    void addDetailScreen(const std::string& screenId, std::string onCloseScreenID, bool useBackButton = true,
                         Factory<DisplayObject> screen = {});

    void initialize() override;
    void draw() override;

    std::string _headerTitle;
    Ref<NavigationVO> _navVO = make<NavigationVO>();
    const Ref<ScreenHeader> _header;
    const Ref<ScreenNavigator> _navigator = make<ScreenNavigator>();
    SubscreenTransitionManager _transitionManager{*_navigator};

private:
    struct Detail {
        std::string closeTargetScreenID;
        bool useBackButton;
    };

    const Detail* get_openDetail() const;
    Ref<DisplayObject> makeScreen(const Factory<DisplayObject>& factory);
    void addTabbar();
    void showFirstScreen();
    void showScreen(const std::string& screenId);
    void onTabChange(BaseSnapElement& element);
    void onScreenNavigatorChangeHandler();
    void placeTabbar();
    void fitStage();

    bool _hasFailed = false;
    std::string _firstScreenID;
    std::vector<TabBarData> _tabbarData;
    std::map<std::string, Detail> _additionalDetailScreenData;
    ScrollPlace _listPlace;  // behind the open detail
    ViewstateChangedSignal* _viewStateChangedSignal = nullptr;
    SimpleBackground* _bg = nullptr;
    TabBar* _tabbar = nullptr;
    PageIndicator* _pageIndicator = nullptr;
    ScreenHeaderLeaves* _headerLeaves = nullptr;
};

}  // namespace korvadia
