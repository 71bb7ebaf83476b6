/*
 * Shows how many quests are unread and leads to the quest list. The mediator sends the count to
 * the icon at the start and at each status update; the icon pulses when it grows and raises
 * ANIMATION_PLAYING, upon which the mediator plays the sound. A tap ends the pulse and goes up as
 * TRIGGERED, which the mediator turns into navigation.
 */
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
#include "ui/text/CroppedLabel.h"

namespace korvadia {

// A button to the quest list, with the number of unread quests. It glows when that number grows.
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
        _plate->set_touchable(false);
        _plate->resize(scaled(96), scaled(40));
        _plate->set_background(make<AssetLoadedImage>("main_header_button_number_background"));
        _title->anchor().sides(scaled(8)).centerY();
        anchor().top(OverlayFrameOffsets::getTopOfSideIcons()).left(0);
    }

    void set_unreadQuestCount(int count) {
        // Compared before the old count is overwritten. From 2 to 3 the icon pulses, from 3 to 1
        // only the badge changes.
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
        // The clock can outlive the icon, so the tween on the glow is taken off it. Without a
        // stage there is no clock to ask.
        if (!isDisposed() && Stage::latest()) Stage::current().clock().removeAll(_glow);
        Control::dispose();
    }

protected:
    void initialize() override { registerForGuidance(*this, GuideViewNames::SIDE_BAR_QUEST_ICON); }

    void draw() override {
        _button->validate();
        _badge->validate();
        _badge->set_amount(_count);
        _badge->set_visible(_count > 0);
        const double width = _button->get_width(), height = _button->get_height();
        _glow->place(centredIn(width, _glow->get_width()), centredIn(height, _glow->get_height()));
        _badge->place(width - _badge->get_width(), scaled(8));
        // The plate hangs over the icon's lower edge: before scaling it is 40 high and starts 24
        // above the edge, so 16 stand out below. Since it takes no touches itself, the button's
        // hit area reaches down to its end.
        _plate->place(centredIn(width, _plate->get_width()), height - scaled(24));
        const double bottom = _plate->get_y() + _plate->get_height();
        _button->set_hitArea(Rect{0, 0, width, bottom});
        takeSize(width, bottom);
    }

private:
    void playAnimation() {
        auto& clock = Stage::current().clock();
        clock.removeAll(_glow);
        const auto pulse = make<Tween>(_glow, 0.9, ease::quadraticInOut);
        pulse->fade(0.8);
        // With reverse, every second run leads back, so six runs make three pulses and end where
        // they began.
        pulse->repeatCount = 6;
        pulse->reverse = true;
        pulse->repeatDelay = 0.3;
        clock.add(pulse);
        raise(ANIMATION_PLAYING);
    }

    void onTapped() {
        Stage::current().clock().removeAll(_glow);
        // Removing the tween leaves the glow at its strength of that moment, so it is put out
        // here.
        _glow->set_alpha(0);
        bubble(TRIGGERED, nullptr);
    }

    // The order counts: later children lie above earlier ones, and _title needs _plate to exist
    // already.
    Button* _button = add<Button>("invisibleButton");
    AssetLoadedImage* _glow = add<AssetLoadedImage>("quest_icon_glow");
    SimpleBadge* _badge = add<SimpleBadge>();
    LayoutGroup* _plate = add<LayoutGroup>(make<AnchorLayout>());
    Label* _title = _plate->add<CroppedLabel>(_gettext("Quests"), "BOLD YELLOW_TEXT NO_GLOW ALIGN_CENTER");
    int _count = 0;
};

class QuestIconMediator : public Mediator {
    void onRegister() override {
        _changeLanguage->add(this, [this] { _view->onChangeLanguage(); });
        _view->on(TRIGGERED, this, [this] { _navigate->to(ViewStates::QUESTS_LIST); });
        _view->on(QuestIconUI::ANIMATION_PLAYING, this, [this] { _sound->dispatch({SoundNames::QUEST_AVAILABLE}); });
        _statusUpdate->add(this, &QuestIconMediator::showCount);
        // Comes after the listeners, as a count above zero already starts the pulse, and its sound
        // would otherwise be missed.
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
