/*
 * Connects the two promotion widgets with navigation. Each mediator listens to its view's event
 * and dispatches a navigation chain to the advisor named in it; the frame's mediator also gives
 * the view its data. wirePromotion pairs each widget with its mediator.
 */
#include "foundation/Wiring.h"

#include "messages/SelectedAdvisorNavigationTarget.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "ui/WidgetTools.h"
#include "widgets/promotion/BluePromotionBanner.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {

namespace {

class BluePromotionBannerMediator : public Mediator {
public:
    void onRegister() override {
        _view->on(BluePromotionBanner::PROMOTION_BANNER_TOUCHED, this, &BluePromotionBannerMediator::onTouched);
    }

private:
    void onTouched(const std::string& advisorType) {
        const auto chain = SelectedAdvisorNavigationTarget::chain(advisorType);
        // Read at the touch, not at registration, so a target that the screen sets later still
        // counts.
        chain->backNavigationObject = _view->backNavigationTarget;
        _navigate->dispatch(chain);
    }

    Inject<BluePromotionBanner> _view;
    Inject<NavigationSignal> _navigate;
};

class PromotionFrameMediator : public Mediator {
public:
    void preRegister() override {
        _view->on(PromotionFrame::PROMOTION_FRAME_TRIGGERED, this, &PromotionFrameMediator::onTriggered);
        // The frame knows only its advisor's type; the data are looked up for it here.
        _view->set_advisorData(DataAdvisor::getByType(_view->get_advisorType()));
        // Decided once, as the view registers: a later hire does not hide a frame that is already
        // on show.
        setShown(*_view, !_advisors->isAdvisorCurrentlyActive(_view->get_advisorType()));
    }

private:
    void onTriggered(const std::string& advisorType) {
        _navigate->dispatch(SelectedAdvisorNavigationTarget::chain(advisorType));
    }

    Inject<PromotionFrame> _view;
    Inject<NavigationSignal> _navigate;
    Inject<PremiumFeaturesModel> _advisors;
};

}  // namespace

void wirePromotion(Wiring& wiring) {
    wiring.mediator<BluePromotionBanner, BluePromotionBannerMediator>();
    wiring.mediator<PromotionFrame, PromotionFrameMediator>();
}

}  // namespace korvadia
