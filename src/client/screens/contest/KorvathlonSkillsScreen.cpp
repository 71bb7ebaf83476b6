/*
 * Lists the athlete's skills and lets the player spend skill points on them or take them all back
 * for gold. Data flow down from the models: show passes the athlete to the view, which fits its
 * rows to the skills and fills them. Taps go up as events to the mediator, which alone calls the
 * models. The view changes no figure by itself when a button is tapped.
 */
#include "messages/ViewStates.h"
#include "screens/contest/LevelProgressIndicator.h"
#include "widgets/boxes/BoxContainer.h"

namespace korvadia {

// A skill, and a button that spends a skill point on it.
class SkillPointItemRenderer : public LayoutGroup {
public:
    // The index is fixed for the life of the row and is sent with its event, so it must stay equal
    // to the row's place in the list of skills.
    explicit SkillPointItemRenderer(int index) : LayoutGroup(row({.gap = scaled(15), .across = Align::center})) {
        _picture = add<AssetLoadedImage>("");
        _name = add<Label>("", "BOLD MULTILINE");
        _name->anchor().percentWidth(100);
        _amount = add<Label>("", "BOLD LARGE_TEXT");
        _spend = add<KorvaButton>("BACKGROUND_GREEN BORDER_GOLD_THIN ICON_PLUS IS_SQUARE");
        _spend->set_name("spend." + std::to_string(index));
        _spend->on(TRIGGERED, this, [this, index] { bubble(SPEND, index); });
    }
    static constexpr EventId<int> SPEND{"skill_point_spent"};  // bubbles, with the skill's index

    void show(const SkillPointVo& skill, bool isDisabled) {
        showPicture(*_picture, skill.imageTextureId);
        _name->set_text(skill.name);
        _amount->set_text(std::to_string(skill.amount));
        _spend->set_isEnabled(!isDisabled);
    }

private:
    AssetLoadedImage* _picture;
    Label *_name, *_amount;
    KorvaButton* _spend;
};

class KorvathlonSkillsScreen : public KorvathlonScreen {
public:
    // The help page about skill points, counted from zero.
    static constexpr int INFO_PAGE_INDEX = 3;
    static constexpr EventId<> RESET_SKILLS_BUTTON_TRIGGERED{"RESET_SKILLS_BUTTON_TRIGGERED"};

    KorvathlonSkillsScreen() {
        _level = _scrollContainer->add<LevelProgressIndicator>(INFO_PAGE_INDEX);
        auto* const box = _scrollContainer->add<BoxContainer>();
        box->setTitle(_gettext("The athlete's skills"));
        addText(*box, _gettext("The better he is at what a discipline asks for, the more he scores there."));
        _available = addText(*box, "", "BOLD");
        _rows = box->addToContentContainer(make<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch})));
        _rows->anchor().percentWidth(100);
        addText(*box, _gettext("After a reset you can spend all your skill points anew."));
        _reset = box->addToContentContainer(make<GoldButton>(_gettext("Reset skills")));
        // The button sends this event in place of a plain tap, so the mediator can listen on the
        // screen without knowing the button.
        _reset->set_customTriggered(RESET_SKILLS_BUTTON_TRIGGERED);
    }

    // Brings the whole tab up to date and can be called any number of times, since existing rows
    // are filled again and not rebuilt.
    void showAthlete(const KorvathlonAthleteModel& athlete, const KorvathlonSkinData& skin) {
        _level->showAthlete(athlete, skin);
        const int available = athlete.getAvailableSkillPoints();
        _available->set_text(_ngettext("You can spend %s skill point.", "You can spend %s skill points.", available));
        const auto& skills = athlete.getSkills();
        while (_rows->numChildren() > static_cast<int>(skills.size())) _rows->removeChildAt(_rows->numChildren() - 1);
        // Rows are added and removed only at the end, which keeps each row's index right. With 3
        // rows and 4 skills, the new row gets index 3, the number of rows before it is added.
        while (_rows->numChildren() < static_cast<int>(skills.size()))
            _rows->add<SkillPointItemRenderer>(_rows->numChildren());
        // All children of _rows are created just above, so the cast holds, and by now there is
        // exactly one row for each skill. With no point to spend, every row's button is locked.
        for (int i = 0; i < _rows->numChildren(); ++i)
            static_cast<SkillPointItemRenderer*>(_rows->childAt(i))->show(skills[i], available == 0);
    }
    // A price of 0 or less locks the button and shows its text without a number.
    void updateButton(int price) { _reset->set_price(price); }

private:
    // Style words are joined by blanks: "BOLD" becomes "BOLD MULTILINE ALIGN_CENTER". The full
    // width gives the text a line to wrap and centre in.
    static Label* addText(BoxContainer& box, const std::string& text, const std::string& style = {}) {
        auto* const label = box.addToContentContainer(make<Label>(text, style + " MULTILINE ALIGN_CENTER"));
        label->anchor().percentWidth(100);
        return label;
    }

    LevelProgressIndicator* _level;
    Label* _available;
    LayoutGroup* _rows;
    GoldButton* _reset;
};

class KorvathlonSkillsScreenMediator : public LevelMediator<KorvathlonSkillsScreen> {
    void onRegister() override {
        LevelMediator::onRegister();
        // The event bubbles, so this one listener on the screen serves all rows, also those that
        // are added later.
        _view->on(SkillPointItemRenderer::SPEND, this, [this](int skill) { _athlete->updateSkills(skill); });
        _view->on(KorvathlonSkillsScreen::RESET_SKILLS_BUTTON_TRIGGERED, this,
                  &KorvathlonSkillsScreenMediator::onResetSkills);
    }

    void show() override {
        _view->showAthlete(*_athlete, *_skin);
        _view->updateButton(_contest->getResetSkillsCost());
    }

    void onResetSkills() {
        // Captures nothing, because askForGold takes a plain function pointer and only such a
        // lambda converts to one.
        const auto text = [](int price) {
            return _ngettext("Do you want to take back all skill points for %s gold?",
                             "Do you want to take back all skill points for %s gold?", price);
        };
        // The cost is passed as a function, so it is read when the question is made and not when
        // the button was last drawn.
        askForGold(
            GoldSpending::KORVATHLON_RESET_SKILLS, _gettext("Reset skills"), text,
            [this] { return _contest->getResetSkillsCost(); }, [this] { _athlete->resetSkills(); });
    }
};

// The name after the slash is the id by which the tab screen refers to this tab.
void wireKorvathlonSkillsScreen(Wiring& wiring) {
    wiring.screen<KorvathlonSkillsScreen, KorvathlonSkillsScreenMediator>(ViewStates::KORVATHLON_TAB_SCREEN /
                                                                          "KorvathlonSkillsScreen");
}

}  // namespace korvadia
