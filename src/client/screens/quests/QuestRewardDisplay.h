#pragma once

#include "models/quests/QuestReward.h"
#include "widgets/resources/ResourcesUi.h"

namespace korvadia {

// A view for one kind of reward, which knows the places of its icons.
struct QuestRewardUi {
    virtual ~QuestRewardUi() = default;
    virtual void set_rewardData(const QuestReward& reward) = 0;
    virtual RewardIconPosition getIconPositions() const = 0;
};

// Resources, gold, favor, culture points or coins.
class ResourceRewardUi : public ResourcesUi, public QuestRewardUi {
public:
    ResourceRewardUi();
    void set_rewardData(const QuestReward& reward) override;
    RewardIconPosition getIconPositions() const override { return getPositions(); }

protected:
    void initialize() override;
};

class UnitRewardUi : public LayoutGroup, public QuestRewardUi {
public:
    UnitRewardUi() : LayoutGroup(flow({.gap = scaled(12), .align = Align::center})) {}
    void set_rewardData(const QuestReward& reward) override;
    RewardIconPosition getIconPositions() const override;
};

class PowerRewardUi : public LayoutGroup, public QuestRewardUi {
public:
    PowerRewardUi();
    void set_rewardData(const QuestReward& reward) override;
    RewardIconPosition getIconPositions() const override;

private:
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    Label* _name;
};

struct QuestRewardUiFactory {
    static Ref<Control> createRewardUiForReward(const QuestReward& reward);  // null: unknown type of reward
};

// The reward of a quest. Without a reward it is empty.
class QuestRewardDisplay : public LayoutGroup {
public:
    QuestRewardDisplay() : LayoutGroup(column({.across = Align::center})) {}

    void set_reward(const Ref<QuestReward>& reward);
    bool get_isEmpty() const { return !_rewardUi; }
    RewardIconPosition getIconPositions();

protected:
    void draw() override;

private:
    Ref<QuestReward> _reward;
    Control* _rewardUi = nullptr;
};

}  // namespace korvadia
