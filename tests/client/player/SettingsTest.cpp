/*
 * Checks how a player's settings reach the client from two sources, the server's answer and the
 * copy kept on the device, and which one counts when. A test enters a world as a player, changes
 * settings through the model, copies them to the device and enters again to see what has lasted.
 * Requests stay open until the test answers or refuses them, so it can look at the state before
 * the server has spoken.
 */
#include "foundation/device/EncryptedLocalStoreService.h"
#include "messages/ErrorSignals.h"
#include "models/player/PlayerSettingsModel.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

class Settings : public ToldWorld {
protected:
    // Enters a world; the request for the hints isn't answered.
    void enterAs(int playerId) {
        // Leaving first lets a test call this again, for the same player or another.
        leave();
        get<WorldLoginModel>().enter("https://de1.example", "s3cret", 0);
        auto data = JsonValue::parse(R"({"player_settings":{"general_settings":{"use_localstore":true,
            "extend_premium_priest":true},"filter_settings":{"trade":true}}})");
        // The id decides which device copy is read: for 7 it is the one under
        // "settings_key7_player_settings".
        get<InitialDataReceivers>().initialize(data.set({"player", "id"}, playerId));
    }
    PlayerSettings& own() { return model.get_playerSettings(); }

    PlayerSettingsModel& model = get<PlayerSettingsModel>();
};

TEST_F(Settings, GoldQuestionsAreAskedUntilTheHintsAreKnown) {
    // Text that doesn't parse, a bare number, an object without premiumSettings and one with none
    // inside must all end like a missing copy: questions are asked, and notices are held back.
    for (const char* copy : {"{broken", "7", R"({"soundsEnabled":true})", R"({"premiumSettings":{}})"}) {
        EncryptedLocalStoreService::setProperty("settings_key7_player_settings", copy);
        enterAs(7);
        EXPECT_TRUE(own().asksBefore("extend_power")) << copy;
        EXPECT_FALSE(own().isNoticeDue("world_ends")) << copy;
    }
    // a single known hint says nothing about the others
    own().premiumSettings["buy_hero_slot"] = false;
    model.copySettingsToLocalStore();
    enterAs(7);
    EXPECT_TRUE(own().asksBefore("extend_power"));

    // This answers the request left open by enterAs. A hint without "hide", like buy_hero_slot,
    // counts as not hidden.
    answer(R"([{"type":"extend_power","hide":true},{"type":"buy_hero_slot"},{"type":"world_ends","hide":false}])");
    model.copySettingsToLocalStore();
    // The first pass sees the server's answer. The enterAs at its end leaves the new request open,
    // so the second pass can have the same values from the device copy alone.
    for (const char* source : {"the server", "the device"}) {
        EXPECT_FALSE(own().asksBefore("extend_power")) << source;
        EXPECT_TRUE(own().asksBefore("buy_hero_slot")) << source;
        EXPECT_TRUE(own().isNoticeDue("world_ends")) << source;
        enterAs(7);
    }
}

TEST_F(Settings, AHintChangesWhenTheServerAgreesAndARefusalStillCallsBack) {
    enterAs(7);
    answer(R"([{"type":"extend_power","hide":false}])");
    // The first argument says whether to ask, the request whether to hide, so false is sent as
    // "hidden":true.
    model.changePremiumConfirmationSetting(false, "extend_power");
    EXPECT_EQ(takeCalls().back(), R"(ApiPlayerHint.setHidden {"type":"extend_power","hidden":true})");
    refuse("No");
    EXPECT_TRUE(own().asksBefore("extend_power"));
    model.changePremiumConfirmationSetting(false, "extend_power");
    answer("null");
    EXPECT_FALSE(own().asksBefore("extend_power"));

    Ref<AError> shown;
    get<ErrorSignal>().add(&ear, [&](Ref<AError> error) { shown = error; });
    // The three requests get a success, a refusal and an HTTP 500. The callback runs twice, and
    // the 500 is shown as an error that navigates back.
    for (int i = 0; i < 3; ++i)
        model.changePremiumConfirmationSettingAndCallCallback(true, "extend_power", {&ear, &Ear::hear});
    answer("null");
    refuse("No");
    http.answer({500, "", ""});
    EXPECT_EQ(ear.times, 2);
    ASSERT_TRUE(shown);
    EXPECT_TRUE(shown->get_navigateBack());
}

TEST_F(Settings, AreKeptOnTheDeviceForEachPlayer) {
    enterAs(7);
    model.get_updateSignal().add(&ear, &Ear::hear);
    model.saveConfirmationPromptsSetting(ConfirmationPromptsSettingsData::MARK_THREAD_AS_READ, false);
    model.saveMapSettings(MapSettingsData::FIRE, false);
    own().musicVolume = 0.8;
    model.copySettingsToLocalStore();
    EXPECT_EQ(ear.times, 1);

    // Reads through the model on every call, so it follows the change of player.
    const auto seen = [&] {
        const auto& prompts = model.get_confirmationPromptSettings();
        return std::tuple(prompts.isShowingMarkThreadAsReadPrompt, prompts.isShowingDeletePostPrompt,
                          model.get_mapSettings().isShowingType("revolt"),
                          model.get_mapSettings().isShowingType("attack"), own().musicVolume);
    };
    const std::tuple usual(true, true, true, true, 0.35);
    enterAs(8);
    EXPECT_EQ(seen(), usual);
    leave();
    EXPECT_EQ(seen(), usual);  // the player's data aren't known yet
    // No player_settings come from the server here, so the values of player 7 must be those on the
    // device.
    get<InitialDataReceivers>().initialize(JsonValue::parse(R"({"player":{"id":7}})"));
    EXPECT_EQ(seen(), std::tuple(false, true, false, true, 0.8));
}

TEST_F(Settings, OnlyEditedGeneralSettingsAreSentWithBothFilters) {
    enterAs(7);
    EXPECT_FALSE(own().get_isAllowedToReceiveMails());
    EXPECT_TRUE(model.get_advisorAutoExtendSettings().isAutoExtendActiveFor("priest"));
    EXPECT_FALSE(model.get_advisorAutoExtendSettings().isAutoExtendActiveFor("trader"));

    UpdatePlayerSettingsHelper edit(own());
    edit.updateProperty("trade", false);
    edit.updateProperty("reminder_on_new_report", true);
    EXPECT_TRUE(edit.getPropertyValue("use_localstore"));
    EXPECT_FALSE(edit.getPropertyValue("trade"));
    // One edited filter sends both: animated_combat goes along untouched. Of the general settings
    // just the edited one is sent, and use_localstore stays out.
    EXPECT_EQ(edit.get_updatedSettings().view().write(),
              R"({"general_settings":{"reminder_on_new_report":true},)"
              R"("filter_settings":{"trade":false,"animated_combat":false}})");
    // The helper works on its own copy; the player's settings still hold the old filter.
    EXPECT_TRUE(own().get_filterSettings()["trade"].flag());

    get<InitialDataReceivers>().initialize(JsonValue::parse(R"({"player":{"id":7},"player_settings":{}})"));
    EXPECT_FALSE(own().get_filterSettings()["trade"].flag()) << "all switches are off";
}

}  // namespace

}  // namespace korvadia
