/*
 * Base for mediators of tabs that list the temples of one size: setData hands the view its
 * temples, and a tap that carries a link record opens that link from the view's place in the
 * navigation. The derived class picks the screen through the template parameter.
 */
#pragma once

#include "messages/LinkHeaderVO.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "screens/olympus/BaseOlympusTabMediator.h"
#include "screens/olympus/BaseOlympusTempleListScreen.h"

namespace korvadia {

// Gives its tab the temples of one size, and follows their links.
template <class View>
class OlympusTempleListMediator : public BaseOlympusTabMediator {
protected:
    OlympusTempleListMediator(Pages pages, std::string_view size) : BaseOlympusTabMediator(pages), _size(size) {}

    void onRegister() override {
        BaseOlympusTabMediator::onRegister();
        _view->on(TRIGGERED, this, [this](Ref<Counted> tapped) {
            // The event may carry another kind of record. The cast then yields null and the tap is
            // ignored here.
            if (const auto link = as<LinkHeaderVO>(tapped)) _links->open(*link, _view->get_navigationChain());
        });
    }
    void setData() override {
        BaseOlympusTabMediator::setData();
        _view->setTemplesData(_temples->getTemplesOfSize(_size));
    }

    Inject<View> _view;

private:
    // A view, not a copy: the text given to the constructor must outlive the mediator, as a string
    // literal does.
    const std::string_view _size;
    Inject<HtmlTextLinkHelper> _links;
};

}  // namespace korvadia
