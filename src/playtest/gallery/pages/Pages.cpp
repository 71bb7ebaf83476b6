/*
 * Shows lists that load their items page by page, alone and with an edit bar, and the loading
 * display by itself. A list gets a first page and then asks for others by offset; the answers are
 * made on the spot by `readOffers`. The editable list appears once filled and once empty.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/editbars/EditableList.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/LoadingDisplay.h"
#include "ui/lists/PagedList.h"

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
    // Numbers count from zero inside and from one on screen, so offer 7 reads "Offer 8".
    void show(const Offer& offer) override { _text->set_text("Offer " + std::to_string(offer.number + 1)); }
    Label* _text = add<Label>("", "BOLD");
};

// Gives a page of offers as a model would.
ListPage readOffers(int offset) {
    std::vector<Ref<Offer>> offers;
    // Three offers to a page, the same number that `fill` sets on the list; change both together.
    for (int number = offset; number < offset + 3; ++number) offers.push_back(make<Offer>(number));
    // Only the page at offset 6 holds offers 6, 7 and 8, so index 1 is offer 7.
    if (offset == 6) offers[1]->selected = true;  // the row of the player
    return {offers, offset, 15};
}

// In the game a Pager does this for the mediator.
void fill(PagedList& list, const ListPage& first) {
    list.set_itemsPerPage(3);
    list.set_rowClass<OfferRow>();
    list.showFirstPage(first);
    list.on(BaseList::LOAD_NEW_LIST_ELEMENTS, &list, [&list](int offset) { list.showPage(readOffers(offset)); });
}

void addEditable(LayoutGroup& part, bool isEmpty) {
    auto* const offers = part.add<EditableList>(
        EditableList::Buttons{.canMark = true, .others = {"BACKGROUND_BLUE BORDER_GOLD_THIN ICON_NEW_MESSAGE"}});
    offers->set_height(scaled(isEmpty ? 200 : 450));
    offers->get_list().set_emptyText("There are currently no offers.");
    // An empty page takes the same path as a full one, so the empty text can show.
    fill(offers->get_list(), isEmpty ? ListPage() : readOffers(0));
    // Removes the chosen rows from this list alone; a page read again would bring them back.
    offers->on(EditableList::DELETE, offers, [offers](const auto& chosen) { offers->get_list().remove(chosen); });
}

}  // namespace

void showPages(GalleryPage& page) {
    auto* const ranking = page.part("A list that comes in pages")->add<PagedList>();
    ranking->set_height(scaled(400));
    // Starts in the middle, so there are offers to load both before and after.
    fill(*ranking, readOffers(6));
    page.part("Its other look")->add<KorvaLoadingDisplay>()->set_height(scaled(100));
    auto* const editable = page.part("With an edit bar");
    addEditable(*editable, false);
    addEditable(*editable, true);
}

}  // namespace korvadia
