/*
 * Builds the parts of a quest's pop-up: a heading, a row for one task and a tip. The constructors
 * create the children once, and the setters only change what these show. A task row keeps its text
 * as markup and applies it in draw(), because the size of the text depends on the height that the
 * layout gives the box.
 */
#include "screens/quests/QuestScreenParts.h"

#include "foundation/texts/StringCropper.h"
#include "models/quests/TutorialQuest.h"

namespace korvadia {

QuestHeading::QuestHeading(std::string text) : LayoutGroup(column({.across = Align::stretch})) {
    add<Label>(std::move(text), "CALIBRI SINGLELINE BOLD NO_GLOW BLACK_TEXT ALIGN_CENTER");
    add<AssetLoadedScale3Image>("ornament_scale_double3")->set_smoothing(false);
}

ConditionRenderer::ConditionRenderer(bool showTitle)
    : LayoutGroup(column({.gap = scaled(8), .across = Align::stretch})) {
    if (showTitle) add<QuestHeading>(_gettext("Your task"));
    _box = add<LayoutGroup>(make<AnchorLayout>());
    _box->add(ground("quest_bg_tasks"))->anchor().fill();
    auto* const square = _box->add<LayoutGroup>(make<AnchorLayout>());
    square->set_background(ground("quests_bg_square"));
    square->resize(scaledDown(104), scaledDown(104));
    square->anchor().left(0).top(0);
    _picture = square->add<AssetLoadedImage>("");
    _picture->anchor().center();
    _tick = _box->add<AssetLoadedImage>("checkbox-disabled-selected");
    _tick->set_visible(false);
    _tick->anchor().right(scaled(12)).centerY();
    _description = _box->add<Label>("", "CALIBRI MULTILINE ALIGN_LEFT NO_GLOW BLACK_TEXT");
    _description->set_touchable(false);
    _description->anchor().left(scaled(12), square).right(scaled(12)).centerY();
}

void ConditionRenderer::set_conditionData(const QuestTaskVo& task) {
    // Only the first picture is loaded; once the image has a texture name, later calls change the
    // text alone.
    if (_picture->get_textureName().empty()) {
        showPicture(*_picture, task.taskTextureName);
        _picture->resize(scaledDown(90), scaledDown(90));
    }
    _markup = task.description;
    invalidate(DATA);
}

void ConditionRenderer::set_complete(bool isComplete) {
    _tick->set_visible(isComplete);
    // With a tick the text ends scaled(8) before it, without one scaled(12) before the edge of the
    // box. The other width can break the lines differently, so the size has to be worked out
    // again.
    isComplete ? _description->anchor().right(scaled(8), _tick) : _description->anchor().right(scaled(12));
    invalidate(SIZE);
}

// Makes the text smaller until it fits beside the picture.
void ConditionRenderer::draw() {
    if (isInvalid(DATA | SIZE)) {
        // Starts from the full markup each time, as an earlier pass may have made the text
        // smaller. The first layout gives the box its height, the text is fitted to that less
        // scaled(20), and the last draw() lays the row out with the result.
        _description->set_markup(_markup);
        LayoutGroup::draw();
        StringCropper::cropHeight(*_description, _box->get_height() - scaled(20),
                                  {StringCropper::ANY, StringCropper::ANY});
    }
    LayoutGroup::draw();
}

HintRenderer::HintRenderer() : LayoutGroup(column({.gap = scaled(4), .across = Align::stretch})) {
    add<Label>(_gettext("Game tip"), "CALIBRI SINGLELINE BOLD ALIGN_CENTER NO_GLOW BLACK_TEXT");
    auto* const tip = add<LayoutGroup>(row({.gap = scaled(12), .across = Align::center}));
    tip->add<AssetLoadedImage>("hint_icon");
    _hint = tip->add<Label>("", "CALIBRI MULTILINE NO_GLOW BLACK_TEXT");
    _hint->set_touchable(false);
    _hint->anchor().percentWidth(100);
}

void HintRenderer::set_hintText(const std::string& text) {
    if (!text.empty()) _hint->set_text(text);
}

}  // namespace korvadia
