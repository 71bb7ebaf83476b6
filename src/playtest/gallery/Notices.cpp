/*
 * Makes sample dialogs, errors, toasts and a waiting sign, filled with fixed German texts. A table
 * pairs each name with a function that builds the notice afresh when called, and NoticeLayer puts
 * one such notice over a dark shade. Most dialogs differ only in their data, which goes through
 * dialogOf; errors and toasts have helpers of their own.
 */
#include "playtest/gallery/Notices.h"

#include "models/inventory/InventoryItems.h"
#include "models/town/ResourceDialogData.h"
#include "server/errors/Errors.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/dialogs/FlexibleDialogData.h"
#include "ui/dialogs/LayoutableDialog.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/dialogs/SearchDialogData.h"
#include "ui/notices/LoadingUI.h"
#include "ui/notices/UIErrorNotification.h"
#include "ui/notices/UIToastNotification.h"
#include "widgets/rewards/RewardDialog.h"

namespace korvadia {

namespace {

// Besides its length, the very long compound words test how a narrow text field breaks lines. The
// long dialog, the tall dialog and the long error share it.
constexpr const char* LONG_WORDS =
    "Deine Unterstützungstruppen sind aus der Stadt Thessaloniki-Nordwestbefestigung zurückgekehrt. Sie haben "
    "unterwegs alle Vorräte verbraucht und müssen sich erst ausruhen, bevor du sie wieder in den Kampf schicken "
    "kannst. "
    "Möchtest du sie trotzdem sofort wieder losschicken?";

Ref<DisplayObject> dialogOf(Ref<DialogData> data) {
    // The data creates the dialog that belongs to it, so a new kind of notice needs only its data
    // here. The dialog then still has to be given that data.
    auto dialog = data->createDialog();
    dialog->set_dialogData(data);
    return dialog;
}

Ref<DisplayObject> shortDialog() { return dialogOf(make<DialogData>("Abmelden?", "Bis bald!")); }

Ref<DisplayObject> longDialog() {
    // Headline, text and both button labels are long at once, so that they compete for the same
    // room.
    auto data = make<DialogData>("Unterstützungstruppen zurückgekehrt", LONG_WORDS);
    data->cancelText = "Vorerst ausruhen lassen";
    data->confirmText = "Sofort losschicken";
    return dialogOf(data);
}

Ref<DisplayObject> choiceDialog() {
    auto data = make<FlexibleDialogData>("Dein Konto ist gesperrt", "Wende dich bitte an unsere Spielleitung.");
    data->isButtonListVertical = true;
    // Only the labels are filled in; the other two fields of each button stay empty.
    for (const char* label : {"Spielleitung anschreiben", "Andere Welt wählen", "Mit anderem Namen anmelden"})
        data->buttonList.push_back({label, {}, {}});
    return dialogOf(data);
}

Ref<DisplayObject> tallDialog() {
    std::string reason;
    while (reason.size() < 1500) reason += std::string(reason.empty() ? "" : "\n\n") + LONG_WORDS;
    auto data = make<FlexibleDialogData>("Dein Konto ist gesperrt", reason);
    for (const char* label : {"Neu beginnen", "Einspruch einlegen", "Abmelden"})
        data->buttonList.push_back({label, {}, {}});
    return dialogOf(data);
}

Ref<DisplayObject> casualDialog() {
    auto data = make<CasualWorldDialogData>(
        "Eine zweite Chance!",
        "Leider konnten deine Truppen deine Stadt nicht verteidigen, und einer deiner Feinde hat sie erobert.\n\n"
        "Die Götter schenken dir eine zweite Chance auf grüneren Weiden.\n\n"
        "Möchtest du mit deiner letzten Stadt und allem, was du dort erreicht hast, in einer ruhigen Welt "
        "weiterspielen?");
    data->additionalDescription =
        "In ruhigen Welten ist eine deiner Städte jederzeit vor Eroberung geschützt. So kannst du Korvadia genießen, "
        "ohne fürchten zu müssen, dass du wieder von vorn beginnst.";
    return dialogOf(data);
}

Ref<DisplayObject> resourcesDialog() {
    auto loss = make<ResourcesVo>(12000, 8500, 640);
    // The constructor takes three amounts, so favor is set separately as the fourth.
    loss->favor = 35;
    auto data =
        make<ResourceDialogData>("Rohstoffe verschwenden?", "Dein Lager fasst nicht alles. Verloren gehen:", loss);
    data->buttonDescriptionText = "Belohnung trotzdem abholen?";
    return dialogOf(data);
}

Ref<DisplayObject> goldDialog() {
    return dialogOf(make<PremiumDialogData>("instant_buy_buildings", "Sofort fertigstellen?",
                                            "Der Ausbau des Hafens kostet dich 50 Gold."));
}

Ref<DisplayObject> searchDialog() {
    auto data = make<SearchDialogData>("Suche", "Wonach suchst du in der Rangliste?", 54);
    data->searchDescriptionText = "Name des Spielers";
    return dialogOf(data);
}

Ref<DisplayObject> rewardDialog() { return dialogOf(make<RewardDialogData>(make<RewardData>(make<UnknownItem>()))); }

Ref<DisplayObject> goldRewardDialog() {
    const auto item = make<UnknownItem>();
    item->set_textureId("instant_gold");
    const auto reward = make<RewardData>(item);
    // With both flags off, this reward can be neither stashed nor trashed, while rewardDialog
    // leaves them at their defaults.
    reward->isStashable = reward->isTrashable = false;
    return dialogOf(make<RewardDialogData>(reward));
}

Ref<DisplayObject> errorOf(const AError& error) {
    auto panel = make<UIErrorNotification>();
    // Each text travels with its flag, which tells the panel whether it is finished text or a key
    // still to be translated.
    panel->setContinuousText(error.copytextKey, error.isCopyTextTranslated);
    panel->setHeadlineText(error.headlineTextKey, error.isHeadlineTextTranslated);
    panel->set_buttonData(error.buttonData);
    panel->set_backgroundIconTextureName(error.imageId);
    return panel;
}

Ref<DisplayObject> networkError() { return errorOf(NetworkError({})); }

Ref<DisplayObject> longError() {
    AError error;
    error.headlineTextKey = "Wirkung wird überschrieben!";
    error.copytextKey = LONG_WORDS;
    // The key fields hold finished sentences here, so both flags must be set, or the sentences
    // would be passed on as keys.
    error.isHeadlineTextTranslated = error.isCopyTextTranslated = true;
    error.imageId = "warning";
    error.buttonData = {{"Bestehende Wirkung behalten", "", true}, {"Bestehende Wirkung überschreiben", "", true}};
    return errorOf(error);
}

Ref<DisplayObject> toastOf(const std::string& text, bool isError) {
    auto toasts = make<UIToastNotification>();
    toasts->setToastData({text, isError, 2500});
    return toasts;
}

Ref<DisplayObject> shortToast() { return toastOf("Gespeichert", false); }
Ref<DisplayObject> longToast() {
    return toastOf("Du kannst diese Stadt nicht angreifen, weil ihr Besitzer noch unter dem Schutz der Götter steht.",
                   true);
}

Ref<DisplayObject> loading() {
    // A subclass is needed because the sign has to be shown during its own initialization, after
    // the base class has done its part.
    struct Waiting : LoadingUI {
        void initialize() override {
            LoadingUI::initialize();
            // Sight::gather hands this allowance on to all views inside the sign, so it need be
            // given only once.
            allow(Flaw::longWait);
            show(0);
        }
    };
    return make<Waiting>();
}

}  // namespace

std::span<const Notice> Notice::all() {
    // The array is static because the returned span only points to it. It holds plain function
    // pointers, so listing the notices builds none of them.
    static constexpr Notice notices[]{
        {"Dialog", shortDialog},         {"Long dialog", longDialog},    {"Choice", choiceDialog},
        {"New beginning", casualDialog}, {"Resources", resourcesDialog}, {"Gold", goldDialog},
        {"Search", searchDialog},        {"Error", networkError},        {"Long error", longError},
        {"Reward", rewardDialog},        {"Gold won", goldRewardDialog}, {"Message", shortToast},
        {"Refusal", longToast},          {"Waiting", loading},           {"Tall dialog", tallDialog},
    };
    return notices;
}

NoticeLayer::NoticeLayer(const Notice& notice) {
    const Stage& stage = Stage::current();
    // The shade is added before the notice and so lies beneath it. A touchable Quad as large as
    // the stage is also what Sight::aboveShade looks for, so the page behind drops out of that
    // list.
    _shade = add<Quad>(stage.get_stageWidth(), stage.get_stageHeight(), 0x000000);
    _shade->set_alpha(0.5);
    _shade->on(TOUCH, this, &NoticeLayer::onTouch);
    add(notice.make());
}

void NoticeLayer::onTouch(const Touches& touches) {
    // Only a touch that ends on the shade closes the layer, not one on the notice. The removal
    // comes last because the layer may no longer exist after it.
    if (touches.on(*_shade, TouchPhase::ended)) removeFromParent(true);
}

}  // namespace korvadia
