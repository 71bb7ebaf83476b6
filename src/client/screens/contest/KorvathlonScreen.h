#pragma once

#include "messages/ShowDialogSignal.h"
#include "models/contest/KorvathlonAthleteModel.h"
#include "models/contest/KorvathlonModel.h"
#include "models/contest/KorvathlonSkinData.h"
#include "models/premium/GoldQuestions.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

// Base of the tabs of the athletes' contest.
class KorvathlonScreen : public ScrollableOverlayFrameScreen {
public:
    KorvathlonScreen() {
        const Insets inset{scaled(20), scaled(20), scaled(40), scaled(20)};
        _scrollContainer->set_layout(column({.gap = scaled(20), .padding = inset, .across = Align::stretch}));
    }

    void set_skinData(const KorvathlonSkinData& skin) { set_title(_gettext(skin.eventName)); }
};

// A button that costs gold. It takes no tap before its price is known.
class GoldButton : public KorvaButton {
public:
    explicit GoldButton(std::string text)
        : KorvaButton(text, STYLE_NAME_LIST_SCREEN_GOLD_BUTTON), _text(std::move(text)) {
        set_minWidth(scaled(DEFAULT_WIDTH));
        set_price(0);
    }
    void set_price(int gold) {
        set_label(gold > 0 ? _text + " " + std::to_string(gold) : _text);
        set_isEnabled(gold > 0);
    }

private:
    const std::string _text;
};

// A picture on a light plate.
class ImageWithBackground : public LayoutGroup {
public:
    ImageWithBackground() : LayoutGroup(row({.padding = scaled(5)})) { set_background(ground("light_box_background")); }
    void set_imageTextureId(const std::string& id) { showPicture(*_image, id); }

private:
    AssetLoadedImage* _image = add<AssetLoadedImage>("");
};

// The mediator of a tab of the contest. The view gets its skin before it is shown; `show` runs whenever the athlete or
// the prices have changed.
template <class Screen>
class KorvathlonMediator : public Mediator {
protected:
    void preRegister() override {
        _skin = &_skins->get_skinData();
        _view->set_skinData(*_skin);
    }
    void onRegister() override {
        _athlete->get_updateSignal().add(this, [this] { show(); });
        _contest->get_updateSignal().add(this, [this] { show(); });
        show();
    }
    virtual void show() = 0;

    // Asks before gold is spent. `text` makes the question from the price; without a price nothing is for sale, and no
    // question comes.
    void askForGold(const char* spending, const std::string& headline, std::string (*text)(int price),
                    const std::function<int()>& price, const std::function<void()>& buy) {
        _gold->ask([=, this]() -> Ref<PremiumDialogData> {
            const int gold = price();
            if (gold <= 0) return nullptr;
            const auto question = make<PremiumDialogData>(spending, headline, text(gold), Callable<>(this, buy));
            question->goldAmount = gold;
            return question;
        });
    }

    const KorvathlonSkinData* _skin = nullptr;
    Inject<Screen> _view;
    Inject<KorvathlonAthleteModel> _athlete;
    Inject<KorvathlonModel> _contest;
    Inject<ShowDialogSignal> _showDialog;

private:
    Inject<GoldQuestions> _gold;
    Inject<KorvathlonSkinDataFactory> _skins;
};

}  // namespace korvadia
