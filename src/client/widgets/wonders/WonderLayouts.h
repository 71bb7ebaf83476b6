#pragma once

#include <array>

#include "ui/Kit.h"
#include "widgets/wonders/IWonderLayouter.h"

namespace korvadia {

class CapacityDisplay;
class ImageWithBorder;
class LevelBar;
class ProgressBarWithHeartbeat;
class ProgressBarWithText;
struct SectionHeading;
class TripleResourceBar;

// The content of a site in one of its states, below its name: the wonder, a text and perhaps a countdown.
class BaseWonderLayout : public LayoutGroup {
public:
    virtual void refresh();  // the site was read anew
    // whether it shows something that depends on the active town: stocks, traders or god
    virtual bool dependsOnTown() const { return false; }
    virtual void forgetAmounts() {}

protected:
    explicit BaseWonderLayout(IWonderLayouter& host);

    const WonderDataVo& site() const { return *_host.get_wonderData(); }
    void tell(std::string text);
    void countDown(std::string title, double startedAt, double endsAt);

    IWonderLayouter& _host;

private:
    void showHead();

    ImageWithBorder* _picture;
    Label* _alliance;
    LevelBar* _stage;
    Label* _text;
    LayoutGroup* _countdown;
    SectionHeading* _countdownTitle;
    ProgressBarWithHeartbeat* _countdownBar;
    int _countdownEnd = 0;
};

// Before the age of wonders, on a world of the new kind: the age has a date.
class PreAgeOfWonderNewEndgameLayout : public BaseWonderLayout {
public:
    explicit PreAgeOfWonderNewEndgameLayout(IWonderLayouter& host) : BaseWonderLayout(host) {}
    void refresh() override;
};

// The same on any other world: the age begins when the world is old enough, and its best alliances are strong enough.
class PreAgeOfWonderLayout : public BaseWonderLayout {
public:
    explicit PreAgeOfWonderLayout(IWonderLayouter& host);
    void refresh() override;

private:
    struct Requirement {
        SectionHeading* title;
        ProgressBarWithText* bar;
    };
    Requirement addRequirement(std::string title);
    static void show(const Requirement& requirement, double reached, double needed, std::string text);

    Requirement _age, _points;
    Label* _recalculation;
};

// The age has begun, and nothing can be founded yet.
class GracePeriodWonderLayout : public BaseWonderLayout {
public:
    explicit GracePeriodWonderLayout(IWonderLayouter& host) : BaseWonderLayout(host) {}
    void refresh() override;
};

// A wonder of the player's own alliance that lacks goods.
class WonderSendResourcesLayout : public BaseWonderLayout {
public:
    explicit WonderSendResourcesLayout(IWonderLayouter& host);
    void refresh() override;  // keeps the player's choice, as far as it is still possible
    bool dependsOnTown() const override { return true; }
    void forgetAmounts() override;

private:
    AmountSelection* addAmount(LayoutGroup& tiles, std::string_view resource, std::string title);
    ResourcesVo chosen() const;
    int mostOf(std::string_view resource) const;
    void onAmountChanged();

    SectionHeading* _title;
    TripleResourceBar* _goods;
    CapacityDisplay* _capacity;
    std::array<AmountSelection*, 3> _amounts;
};

// All other states: an empty site, the work on a wonder, and a wonder that is finished or belongs to others.
class WonderExpansionLayout : public BaseWonderLayout {
public:
    explicit WonderExpansionLayout(IWonderLayouter& host);
    void refresh() override;
    bool dependsOnTown() const override;

private:
    void offerFounding();
    void showWork(const Wonder& wonder);
    void offerNextStage(const Wonder& wonder);

    AssetLoadedImage* _celebration;
};

struct WonderLayoutHelper {
    // Gives the layout for the host's site: `shown`, if that still fits.
    static Ref<BaseWonderLayout> layoutFor(IWonderLayouter& host, BaseWonderLayout* shown);
};

}  // namespace korvadia
