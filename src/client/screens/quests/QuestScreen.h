#pragma once

#include "models/quests/TutorialQuest.h"
#include "widgets/popups/PopUpScreen.h"
#include "widgets/rewards/RewardIconPosition.h"

namespace korvadia {

class AssetLoadedScale9Image;
class HintRenderer;
class KorvaButton;
class Label;
class QuestRewardDisplay;
class ScrollerGradients;

// The pop-up of a quest: the tasks or, when they are done, the reward to collect. Other pop-ups on the same paper
// derive from it.
class QuestScreen : public PopUpScreen {
public:
    Ref<TutorialQuest> get_quest() const { return get_data().object<TutorialQuest>(); }
    RewardIconPosition get_iconPositions();
    bool get_canClose() const override { return _titleBarCloseButton->get_visible(); }

    bool guidesInactive = false;  // set it before the first refresh
    Signal<Ref<TutorialQuest>> collectRewardSignal;

    void set_contentVisible(bool isVisible) override { _contentContainer->set_visible(isVisible); }

protected:
    void setPaddings() override;
    void initializeDeeplinkData() override;
    void initializeComponents() override;
    void initializeBG() override;
    void refreshData() override;
    void refreshLayout() override;
    void layoutTitle() override;
    bool confirm() override;
    virtual void setComponentVisibility();
    virtual void onButtonClicked();

    void showTexts(const std::string& title, const std::string& description, const std::string& avatar);
    void setRewardShown(bool isShown);

    LayoutGroup* _additionalContent;  // for parts of a subclass, below all others
    Label *_titleBarTitle, *_copyTextRenderer;
    KorvaButton* _button;
    bool _opensAtEnd = false;  // whether the pop-up opens scrolled to its end, where the reward stands
    DisplayObject* _titleBarCloseButton;

private:
    void refreshConditions(const TutorialQuest& quest);
    void placeTitleBar();

    AssetLoadedScale9Image* _paperBackground;
    LayoutGroup *_titleBar, *_column, *_conditions, *_rewardBox;
    Label* _questTitle;
    QuestRewardDisplay* _rewardDisplay;
    HintRenderer* _hint;
    Ref<ScrollerGradients> _gradients;
};

}  // namespace korvadia
