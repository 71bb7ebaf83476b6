#include "playtest/gallery/GalleryPage.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/LoadingDisplay.h"

namespace korvadia {

namespace {

struct Offer : AbstractItemRendererVO {
    explicit Offer(int number) : number(number) {}
    int number;
};

class OfferRow : public BaseMultiSelectInfiniteItemRenderer<Offer> {
public:
    OfferRow()
        : BaseMultiSelectInfiniteItemRenderer(
              row({.gap = scaled(20), .padding = {0, scaled(30)}, .across = Align::center})) {
        set_minHeight(scaled(80));
    }

private:
    void show(const Offer& offer) override { _text->set_text("Offer " + std::to_string(offer.number + 1)); }
    Label* _text = add<Label>("", "BOLD");
};

std::vector<Ref<Offer>> offersFrom(int offset, bool areEditable) {
    std::vector<Ref<Offer>> offers;
    for (int number = offset; number < offset + 3; ++number) offers.push_back(make<Offer>(number));
    for (auto& offer : offers) offer->editable = areEditable, offer->selected = areEditable && offer->number % 2;
    return offers;
}

void addOffers(LayoutGroup& part, int offset, bool areEditable) {
    const auto pages = make<InfiniteListCollection>();
    pages->set_itemsPerPage(3);
    pages->set_elementsTotal(areEditable ? 3 : 15);
    pages->set_entryOffset(offset);
    pages->addItems(offersFrom(offset, areEditable));
    auto* const list = part.add<BaseList>();
    list->set_maxHeight(scaled(400));
    list->set_rowClass<OfferRow>();
    list->set_dataProvider(pages);
    list->on(BaseList::LOAD_NEW_LIST_ELEMENTS, list,
             [pages](int from) { pages->addItems(offersFrom(from, false), from); });
}

}  // namespace

void showPages(GalleryPage& page) {
    addOffers(*page.part("A list that comes in pages"), 6, false);
    page.part("Its other look")->add<KorvaLoadingDisplay>()->set_height(scaled(100));
    addOffers(*page.part("Rows to tick"), 0, true);
}

}  // namespace korvadia
