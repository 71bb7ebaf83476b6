/*
 * Shows the widgets for the end of a world: boxes with an alliance's figures, boxes that count the
 * days, a reward and a ranking. The first three are filled directly through setters. The ranking
 * goes another way: its rows are built as data objects, and a list shows them through its row
 * class.
 */
#include "models/inventory/InventoryItems.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/lists/BaseList.h"
#include "widgets/endgames/ContentBox.h"
#include "widgets/endgames/DaysLeftBox.h"
#include "widgets/endgames/IconWithVerticallyCenteredMultiText.h"
#include "widgets/endgames/PowerIconInSlotWithText.h"
#include "widgets/endgames/RankingItemRenderer.h"

namespace korvadia {

namespace {

// Creates a view inside the box's content, stretches it to the full width and returns it, so that
// the caller can fill it.
template <class View>
View* addWide(ContentBox& box) {
    auto* const view = box.addToContentContainer(make<View>());
    view->anchor().percentWidth(100);
    return view;
}

}  // namespace

void showEndGames(GalleryPage& page) {
    auto* const boxes = page.part("Boxes");
    for (const bool isFramed : {true, false}) {
        auto* const box = boxes->add<ContentBox>(isFramed);
        // Only the framed box gets a title; the larger text below also depends on the frame.
        if (isFramed) box->setTitle("Status der Allianz");
        for (const auto& [icon, text, figure] :
             {std::tuple{"dominance_icon_own_cities", "Gültige Städte:", "312"},
              {"type_domination_icon", "Städte eurer Allianz in Prozent:", "62.5"}}) {
            auto* const line = addWide<IconWithVerticallyCenteredMultiText>(*box);
            line->set_iconTextureId(icon);
            line->set_mainText(text);
            line->set_subText(figure);
            line->set_useLargerMainTextAndBiggerGap(isFramed);
        }
    }

    auto* const days = page.part("Days left");
    auto* const jump = days->add<DaysLeftBox>("bg_resources", "NewUiProgressBarRed");
    jump->setStartDateDescription("Nächster Sprung des Olymps:");
    jump->setStartDateText("morgen um 17:45 Uhr");
    jump->setDaysLeft("3 Tage verbleibend");
    // Four steps out of seven, a bar that is part way along.
    jump->setProgress(4, 7);
    auto* const era = days->add<DaysLeftBox>();
    era->setStartDateText("24.12.2026");
    era->setDaysLeft("0 Tage verbleibend");
    // Here the progress of 9 goes past the total of 7, to show the box once the time is over.
    era->setProgress(9, 7);

    auto* const reward = page.part("Reward")->add<PowerIconInSlotWithText>();
    const auto picture = make<UnknownItem>();
    // The item needs its texture before setPower receives it.
    picture->set_textureId("golden_fleece_reward");
    reward->setPower(*picture);
    reward->setTitle("Das Goldene Vlies");
    reward->setDescription("Jason nahm es unter den Augen eines schlaflosen Drachen an sich.");

    auto* const ranking = page.part("Ranking", column({.across = Align::stretch}));
    ranking->add<RankingListHeader>(std::array<std::string, 4>{"Rang", "Allianz", "Gültige Städte", "Herrschaft"});
    auto* const list = ranking->add<BaseList>();
    // The list is told its row class before it gets the alliances to show.
    list->set_rowClass<RankingItemRenderer>();
    std::vector<Ref<RankingVo>> alliances;
    for (const char* name : {"Bund von Delos", "Die Herren der Ägäischen Inselwelt", "Argonauten", "Myrmidonen"}) {
        const auto alliance = make<RankingVo>();
        // The list's size is read before the alliance is added, so ranks run from 1 to 4. The
        // division below relies on the rank never being 0.
        alliance->rank = alliance->allianceId = int(alliances.size()) + 1;
        alliance->allianceName = name;
        // Whole numbers only: 400, 200, 133 and 100 cities.
        alliance->validCitiesAmount = 400 / alliance->rank;
        // Falls from 47.25 to 32, 16.75 and 1.5. A fifth name would bring it below zero.
        alliance->dominationPercentage = 62.5 - 15.25 * alliance->rank;
        alliance->isOddRow = alliance->rank % 2;
        // Only the first alliance is in its last stand, so the ranking shows rows with and without
        // it.
        alliance->isInLastStand = alliance->rank == 1;
        alliances.push_back(alliance);
    }
    list->show(alliances);
}

}  // namespace korvadia
