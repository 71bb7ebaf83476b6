/*
 * Sets up the holder of the settings screens and the menu from which they are opened. The holder
 * registers the menu and places the detail screens under it. The menu shows the categories that
 * the settings model supplies, and a tap dispatches the target name of the entry, which leads to
 * the screen of that name. Its mediator reads the categories again each time the model announces
 * them, and the view rebuilds the list only if the targets have changed.
 */
#include "device/DeviceProfile.h"
#include "messages/ViewStates.h"
#include "models/player/PlayerSettingsModel.h"
#include "ui/BaseMediator.h"
#include "ui/lists/BaseGroupedList.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

class PlayerSettingsHolder : public BaseScreenHolder {
    void preinitialize() override {
        using Screens = SettingsScreens;
        _headerTitle = _gettext("Settings");
        // Each screen that can be opened within the settings is named in this method. A new page
        // needs an entry here besides its own wiring.
        addScreenWithoutTabbarButton(std::string(Screens::OVERVIEW));
        for (const auto screen : {Screens::EMAIL_NOTIFICATIONS, Screens::NOTIFICATIONS, Screens::PUSH_NOTIFICATIONS,
                                  Screens::PREMIUM_USE, Screens::SOUND, Screens::CONFIRMATION_PROMPTS, Screens::MAP,
                                  Screens::VALIDATE_EMAIL, Screens::CHANGE_EMAIL, Screens::NEW_PASSWORD,
                                  Screens::VACATION, Screens::DELETE_ACCOUNT, Screens::RESTART})
            addDetailScreen(std::string(screen), std::string(Screens::OVERVIEW));
        // Belongs under the vacation page instead of the menu, so it is one level deeper than the
        // screens in the loop.
        addDetailScreen(std::string(Screens::VACATION_DETAILS), std::string(Screens::VACATION));
    }
};

class SettingsItemRenderer : public BaseSingleSelectItemRenderer<SettingsEntryVo> {
public:
    SettingsItemRenderer() : BaseSingleSelectItemRenderer(make<AnchorLayout>()) {
        _arrow->anchor().right(scaled(20)).centerY();
        // The right edge is tied to the arrow, so a long text breaks into further lines instead of
        // running under it.
        _text->anchor().left(scaled(30)).right(scaled(20), _arrow).top(scaled(22)).bottom(scaled(22));
    }

private:
    void show(const SettingsEntryVo& entry) override { _text->set_text(entry.text); }

    // These two initialisers run before the body of the constructor, which can therefore already
    // place both children.
    AssetLoadedImage* _arrow = add<AssetLoadedImage>("icon-button-next");
    Label* _text = add<Label>("", "BEIGE_TEXT MULTILINE");
};

// The menu of all settings.
class PlayerSettingsOverviewScreen : public ListScreen<BaseSingleScreen, BaseGroupedList> {
public:
    PlayerSettingsOverviewScreen() {
        // Entries and category headers are different kinds of rows, so each needs its own renderer
        // class.
        _list->set_rowClass<SettingsItemRenderer>();
        _list->set_rowClass<BaseGroupHeaderOrFooterRenderer>(GroupedList::RowKind::header);
        _list->on(SettingsItemRenderer::TAPPED, this, [this](Ref<SettingsEntryVo> entry) {
            onChangeScreenSignal.dispatch(std::string(entry->targetScreen), {});
        });
        auto* const foot = _page->add<LayoutGroup>(
            column({.gap = scaled(10), .padding = {0, 0, scaled(15), 0}, .across = Align::center}));
        foot->anchor().sides(0).bottom(0);
        auto* const line = foot->add<AssetLoadedScale3Image>("line_1");
        line->anchor().percentWidth(100);
        // The line is only decoration and shouldn't take touches.
        line->set_touchable(false);
        _version = foot->add<Label>("", "BEIGE_TEXT");
        // Ends the list where the foot begins, so that the last entries aren't covered by the
        // version. The foot has to exist before the list can be tied to it.
        _list->anchor().bottom(0, foot);
    }

    // If the entries are the same, the list keeps its scroll position.
    void set_categories(const std::vector<SettingsCategoryVo>& categories) {
        // Collects the targets into one text that stands for the whole menu, such as "a b " for
        // the targets a and b. The space keeps the pairs ab, c and a, bc apart. Only targets and
        // their order count: a menu that differs just in its labels or headers is treated as the
        // same.
        std::string entries;
        for (const auto& category : categories)
            for (const auto& entry : category.children) entries.append(entry->targetScreen).append(" ");
        if (!change(_entries, std::move(entries))) return;
        std::vector<Ref<ItemGroup>> groups;
        for (const auto& [header, children] : categories)
            groups.push_back(make<ItemGroup>(make<GroupTitleVo>(header), children));
        _list->set_dataProvider(make<GroupedCollection>(std::move(groups)));
    }
    void set_versionText(std::string text) { _version->set_text(std::move(text)); }

private:
    std::string _entries;
    Label* _version;
};

class PlayerSettingsOverviewScreenMediator : public BaseMediator<PlayerSettingsOverviewScreen> {
    void onRegister() override {
        // The menu is first shown with the groups that the model already has. Listening starts
        // before getEmailSettings() is called, so categories announced as a result of that call
        // update the menu.
        _signals->add(PlayerSettingsSignalMap::SETTING_CATEGORIES_AVAILABLE, this, [this] { showMenu(); });
        // Without a version label, an empty text is put into the sentence.
        _view->set_versionText(_gettext("Version: %1s", DeviceProfile::current().versionLabel.value_or("")));
        showMenu();
        _settings->getEmailSettings();
    }
    void showMenu() { _view->set_categories(_settings->get_settingGroups()); }

    Inject<PlayerSettingsModel> _settings;
    Inject<PlayerSettingsSignalMap> _signals;
};

void wirePlayerSettingsHolder(Wiring& wiring) {
    wiring.holder<PlayerSettingsHolder>(ViewStates::SETTINGS);
    wiring.holderScreen<PlayerSettingsOverviewScreen, PlayerSettingsOverviewScreenMediator>(ViewStates::SETTINGS,
                                                                                            SettingsScreens::OVERVIEW);
}

}  // namespace korvadia
