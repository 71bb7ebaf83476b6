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

// Base of the pages of the settings. The parts stand in a column, or in another group that a subclass gives.
class SettingsPage : public BaseDetailScreen {
public:
    explicit SettingsPage(std::string title);

protected:
    Label* addText(std::string text = {}, Container* to = nullptr);
    void addHeading(std::string text, Container* to = nullptr);
    // gives the group for the settings below the caption
    LayoutGroup* addCaption(std::string caption, Container* to = nullptr);
    // `id` is the key of the setting.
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
    // For pages that send each change at once. The new settings are only shown with the last answer, or they would undo
    // other changes whose answers are still to come.
    bool isLastAnswer() {
        _changesUnderWay = std::max(0, _changesUnderWay - 1);
        return _changesUnderWay == 0;
    }

    int _changesUnderWay = 0;
    Inject<PlayerSettingsModel> _settings;
    Inject<PlayerSettingsSignalMap> _signals;
};

}  // namespace korvadia
