#include "messages/ChangeLanguageSignal.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/quests/ProgressableStatusModel.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/navigation/SimpleBadge.h"

namespace korvadia {

// Leads to the quest list, and counts what the player has not read there. It glows when there is more of that.
class QuestIconUI : public Control, public IGuidable {
public:
    static constexpr EventId<> ANIMATION_PLAYING{"ANIMATION_PLAYING"};

    QuestIconUI() {
        _button->set_skin(make<AssetLoadedImage>("quest_icon"));
        _button->set_skin(ButtonState::down, make<AssetLoadedImage>("quest_icon_pressed"));
        _button->on(TRIGGERED, this, &QuestIconUI::onTapped);
        _glow->set_touchable(false);
        _glow->set_alpha(0);
        _badge->set_touchable(false);
        _title->set_touchable(false);
        anchor().top(OverlayFrameOffsets::getTopOfSideIcons()).left(0);
    }

    void set_unreadQuestCount(int count) {
        if (count > _count) playAnimation();
        change(_count, count);
    }
    void onChangeLanguage() {
        _title->set_text(_gettext("Quests"));
        invalidate(DATA);
    }

    std::optional<Rect> get_highlightRectangle() const override {
        Rect area = boundsIn(nullptr);
        area.width *= 1.25;
        return area;
    }
    std::string_view get_arrowDirection() const override { return GuideProperties::BOTTOM; }

    void dispose() override {
        if (!isDisposed() && Stage::latest()) Stage::current().clock().removeAll(_glow);
        Control::dispose();
    }

protected:
    void initialize() override { registerForGuidance(*this, GuideViewNames::SIDE_BAR_QUEST_ICON); }

    void draw() override {
        _button->validate();
        _title->validate();
        _badge->validate();
        _badge->set_amount(_count);
        _badge->set_visible(_count > 0);
        const double width = _button->get_width(), height = _button->get_height(), titleWidth = _title->get_width();
        _glow->place(centredIn(width, _glow->get_width()), centredIn(height, _glow->get_height()));
        _badge->place(width - _badge->get_width(), scaled(20));
        _title->place(titleWidth > width ? scaled(15) : centredIn(scaledDown(106), titleWidth), height - scaled(30));
        takeSize(std::max(width, titleWidth), height);
    }

private:
    void playAnimation() {
        auto& clock = Stage::current().clock();
        clock.removeAll(_glow);
        const auto pulse = make<Tween>(_glow, 0.9, ease::quadraticInOut);
        pulse->fade(0.8);
        pulse->repeatCount = 6;
        pulse->reverse = true;
        pulse->repeatDelay = 0.3;
        clock.add(pulse);
        raise(ANIMATION_PLAYING);
    }

    void onTapped() {
        Stage::current().clock().removeAll(_glow);
        _glow->set_alpha(0);
        bubble(TRIGGERED, nullptr);
    }

    Button* _button = add<Button>("invisibleButton");
    AssetLoadedImage* _glow = add<AssetLoadedImage>("quest_icon_glow");
    SimpleBadge* _badge = add<SimpleBadge>();
    TextRenderer* _title = add(glowText(TextFormatPool::getCalibriDefaultText(), _gettext("Quests")));
    int _count = 0;
};

class QuestIconMediator : public Mediator {
    void onRegister() override {
        _changeLanguage->add(this, [this] { _view->onChangeLanguage(); });
        _view->on(TRIGGERED, this, [this] { _navigate->to(ViewStates::QUESTS_LIST); });
        _view->on(QuestIconUI::ANIMATION_PLAYING, this, [this] { _sound->dispatch({SoundNames::QUEST_AVAILABLE}); });
        _statusUpdate->add(this, &QuestIconMediator::showCount);
        showCount();
    }
    void showCount() { _view->set_unreadQuestCount(_status->get_unreadProgressableCount()); }

    Inject<ChangeLanguageSignal> _changeLanguage;
    Inject<NavigationSignal> _navigate;
    Inject<ProgressableStatusModel> _status;
    Inject<ProgressableStatusUpdateSignal> _statusUpdate;
    Inject<QuestIconUI> _view;
    Inject<SoundSignal> _sound;
};

void wireQuestIcon(Wiring& wiring) { wiring.hud<QuestIconUI, QuestIconMediator>(HudPlace::QUEST_ICON); }

}  // namespace korvadia
