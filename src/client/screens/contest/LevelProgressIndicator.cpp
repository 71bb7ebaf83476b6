/*
 * Builds a column with the discipline's picture, a level text and a row that holds the progress
 * bar and a help button. The constructor creates the parts without athlete data, and showAthlete
 * fills them on each call. A tap on the button bubbles up as an event with the page number given
 * at construction.
 */
#include "screens/contest/LevelProgressIndicator.h"

#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

LevelProgressIndicator::LevelProgressIndicator(int infoPage)
    : LayoutGroup(column({.gap = scaled(10), .across = Align::center})) {
    _discipline = add<ImageWithBackground>();
    _level = add<Label>("", Label::MULTILINE_BOLD_CENTERED_STYLE);
    _level->anchor().percentWidth(100);
    auto* const line = add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
    line->anchor().percentWidth(100);
    _progress = line->add<ProgressBarWithText>(false, "NewUiProgressBarBlue");
    _progress->set_height(scaled(ProgressBarWithText::DEFAULT_HEIGHT));
    _progress->anchor().percentWidth(100);
    auto* const info = line->add<Button>("infobutton");
    info->set_name("help");
    info->on(TRIGGERED, this, [this, infoPage] { bubble(LEVEL_INFO_REQUESTED, infoPage); });
}

// Without a discipline name the picture is hidden and the level text emptied, but the bar is still
// updated.
void LevelProgressIndicator::showAthlete(const KorvathlonAthleteModel& athlete, const KorvathlonSkinData& skin) {
    const std::string& discipline = athlete.getCurrentDisciplineId();
    const std::string name = skin.disciplineName(discipline);
    _discipline->set_imageTextureId(skin.getDisciplineImage(discipline));
    setShown(*_discipline, !name.empty());
    _level->set_text(name.empty() ? ""
                                  : _gettext("%1s: your athlete is at level %2s", name, athlete.getCurrentLevel()));
    const int needed = athlete.getPointsPerSkill();
    // The bar's range is at least 1, while its text keeps the real number: 0 needed points give a
    // maximum of 1 and the text "0 / 0" for an athlete without points.
    _progress->set_maximum(std::max(1, needed));
    _progress->set_value(athlete.getCurrentPoints());
    _progress->set_text(std::to_string(athlete.getCurrentPoints()) + " / " + std::to_string(needed));
}

}  // namespace korvadia
