#pragma once

#include <algorithm>
#include <functional>

#include "models/player/PlayerSettingsModel.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "ui/WaitingMediator.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormStageText.h"
#include "ui/sliders/ExtendedSlider.h"
#include "widgets/holder/BaseDetailScreen.h"

namespace korvadia {

// A page of the settings. Its parts stand one below the other, or in a group that a subclass gives.
class SettingsPage : public BaseDetailScreen {
public:
    explicit SettingsPage(std::string title);

protected:
    Label* addText(std::string text = {}, Container* to = nullptr);
    void addHeading(std::string text, Container* to = nullptr);
    LayoutGroup* addCaption(std::string caption, Container* to = nullptr);  // what it describes goes into it
    // The id is the key of what it switches.
    FormCheck* addCheck(std::string label, std::string_view id, std::function<void(FormCheck&)> onChange,
                        Container* to = nullptr);
    FormStageText* addField(const char* name, std::string label, std::string_view type, Container* to = nullptr);
    KorvaButton* addButton(std::string label, std::function<void()> onTap, Container* to = nullptr);
    ExtendedSlider* addSlider(int maximum, Container* to = nullptr);
    LayoutGroup* addGroup() { return _contentContainer->add<LayoutGroup>(parts()); }

    void show(std::string_view screen) { onChangeScreenSignal.dispatch(std::string(screen), {}); }

private:
    static Ref<Layout> parts();
};

template <class View>
class SettingsMediator : public WaitingMediator<BaseMediator<View>> {
protected:
    // Where each change is sent at once: the other boxes that he has just tapped wait for their own answers.
    bool isLastAnswer() {
        _changesUnderWay = std::max(0, _changesUnderWay - 1);
        return _changesUnderWay == 0;
    }

    int _changesUnderWay = 0;
    Inject<PlayerSettingsModel> _settings;
    Inject<PlayerSettingsSignalMap> _signals;
};

}  // namespace korvadia
