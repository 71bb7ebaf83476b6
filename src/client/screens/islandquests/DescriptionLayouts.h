#pragma once

#include "models/quests/IQuest.h"
#include "models/quests/IslandQuestProgressable.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"

namespace korvadia {

class ConstructionTime;
class ProgressBarWithIconAndText;
class TripleResourceBar;

// The task of one side of an island quest and its progress, on paper. If the side changes, make a new layout.
class BaseProgressableDescriptionLayout : public LayoutGroup, public IHeartbeatClient {
public:
    explicit BaseProgressableDescriptionLayout(Ref<IslandQuestProgressable> side, const std::string& task = {});

    void hideProgress() { _progress->set_includeInLayout(false), _progress->set_visible(false); }
    void onHeartbeat(double) override {}
    virtual void preview(const ResourcesVo&) {}  // shows what the player is about to give

protected:
    void showProgress(int percent, std::string text = {});  // the bar stays at 0 until the side is chosen
    bool isSatisfied() const { return _side->state == QuestState::SATISFIED; }

    const Ref<IslandQuestProgressable> _side;
    LayoutGroup* _parts;  // hidden once the challenge is met
    ProgressBarWithIconAndText* _bar;

private:
    LayoutGroup* _progress;
};

class WaitLayout : public BaseProgressableDescriptionLayout {
public:
    explicit WaitLayout(Ref<IslandQuestProgressable> side);

    void onHeartbeat(double serverTimeMs) override;

private:
    ConstructionTime* _time;
};

class BearEffectLayout : public WaitLayout {
public:
    BearEffectLayout(Ref<IslandQuestProgressable> side, bool hasActiveEffect);
};

// The enemy's units.
class AttackNpcLayout : public BaseProgressableDescriptionLayout {
public:
    explicit AttackNpcLayout(Ref<IslandQuestProgressable> side)
        : AttackNpcLayout(std::move(side), _gettext("Enemy troops to be defeated")) {}

protected:
    AttackNpcLayout(Ref<IslandQuestProgressable> side, const std::string& title);
};

class ProvokeAttackLayout : public AttackNpcLayout {
public:
    explicit ProvokeAttackLayout(Ref<IslandQuestProgressable> side)
        : AttackNpcLayout(std::move(side), _gettext("These troops will attack your city")) {}
};

class CollectUnitsLayout : public BaseProgressableDescriptionLayout {
public:
    explicit CollectUnitsLayout(Ref<IslandQuestProgressable> side);
};

class SpendResourcesLayout : public BaseProgressableDescriptionLayout {
public:
    explicit SpendResourcesLayout(Ref<IslandQuestProgressable> side);

    void preview(const ResourcesVo& amounts) override;

private:
    TripleResourceBar* _invested;
};

// A sheet of paper under a plate in the colour of its side. The plate has the task.
class SideCard : public LayoutGroup {
public:
    explicit SideCard(bool isGood);

    BaseProgressableDescriptionLayout* show(const Ref<IslandQuestProgressable>& side, bool hasActiveEffect = false);

protected:
    LayoutGroup* _sheet;

private:
    Label* _deed;
    LayoutGroup* _challenge;
};

}  // namespace korvadia
