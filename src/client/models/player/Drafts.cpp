/*
 * Keeps unsent texts in the device's encrypted store and follows each page's text until it has
 * been sent. A Draft hands its text to Drafts::keep(), which only collects it in _changed; save()
 * then merges the changes into the store. save() runs each minute and when the window is
 * deactivated or closes.
 */
#include "models/player/Drafts.h"

#include "device/Window.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/texts/Underscore.h"
#include "messages/ToastNotificationSignal.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"

namespace korvadia {

constexpr std::string_view PROPERTY = "drafts";
constexpr std::size_t MOST = 20;

Drafts::Drafts() {
    Window::current().deactivated.add(this, &Drafts::save);
    Window::current().closing.add(this, &Drafts::save);
    _eachMinute.repeat(60'000);
}

std::string Drafts::keyOf(const std::string& topic) const {
    const auto& player = _session->player;
    // World "w1", player 7 and topic "post" give "w1 7 post". Without a player only a space and
    // the topic remain.
    return (player ? player->worldId + " " + std::to_string(player->playerId) : "") + " " + topic;
}

// Returns all drafts, the latest last. It reads them anew each time, as another window of the game may have stored
// some.
JsonValue Drafts::read() const {
    auto all = JsonValue::object();
    try {
        const auto stored = JsonValue::parse(EncryptedLocalStoreService::getProperty(PROPERTY).value_or("{}"));
        if (stored.view().isObject()) all = stored;
    } catch (const JsonError&) {  // the drafts are lost if they can't be read
    }
    // Removing a key before setting it moves the draft to the end, so the front holds the oldest.
    // With 22 drafts the first two go. A null marks a draft to be deleted.
    for (const auto& [key, draft] : _changed.view().members()) {
        all.remove(key);
        if (draft) all.set(key, JsonValue(draft));
    }
    while (all.view().size() > MOST) all.remove(all.view().members().front().key);
    return all;
}

Drafts::Kept Drafts::find(const std::string& key) const {
    const auto all = read();
    const auto textsOf = [&](const char* version) {
        Texts texts;
        for (const Json text : all[key][version].items()) texts.push_back(text.text());
        return texts;
    };
    return {textsOf("texts"), textsOf("sent")};
}

void Drafts::keep(const std::string& key, const Kept& draft) {
    _changed.remove(key);
    _changed.set(
        key, draft.texts.empty() ? JsonValue() : JsonValue::object().set("texts", draft.texts).set("sent", draft.sent));
}

void Drafts::save() {
    // Comes first, as the open pages answer it by putting their latest texts into _changed.
    gameMayEnd.dispatch();
    if (_changed.view().size() == 0) return;
    // If storing fails, the changes stay and are tried again at the next save.
    if (EncryptedLocalStoreService::setProperty(PROPERTY, read().view().write())) _changed = JsonValue::object();
}

// On one page

Draft::Texts Draft::begin(const std::string& topic, std::function<Texts()> written) {
    // Stores the previous topic's text while _key and _written still belong to it.
    keep();
    _key = _drafts->keyOf(topic);
    _written = std::move(written);
    _drafts->gameMayEnd.add(this, &Draft::keep);
    _kept = _drafts->find(_key);
    _sent = _kept.sent;
    // A stored sent version means that its arrival was never confirmed.
    _isInDoubt = !_sent.empty();
    _isSentHere = false;
    if (_isInDoubt)
        _toast->dispatch(_gettext("This text may have been sent already. Please check before you send it again."),
                         true);
    return _kept.texts;
}

void Draft::keep() {
    if (_key.empty()) return;
    // After drop() there is no _written, so the texts are empty and the stored draft gets deleted.
    const Drafts::Kept now{_written ? _written() : Texts(), _isInDoubt ? _sent : Texts()};
    // Passes on only what differs from the last kept state.
    if (now != std::exchange(_kept, now)) _drafts->keep(_key, now);
}

void Draft::send(Texts texts) {
    _sent = std::move(texts);
    _isInDoubt = _isSentHere = true;
    _answered->add(this, &Draft::onAnswered);
}

// There is no doubt about an order that certainly wasn't carried out.
void Draft::onAnswered(const ApiCall& call) {
    // Answers without an error leave the doubt in place; isSent() ends it.
    if (!call.apiRequest.isOrder() || !call.errorData) return;
    _isInDoubt = call.mayBeCarriedOut();
}

bool Draft::isSent(const Texts& texts) {
    if (_apiService->get_isOrderUnderWay()) {  // the current version is on its way
        _toast->dispatch(_gettext("Your earlier version has already arrived."));
        return false;
    }
    _isInDoubt = false;
    // Only an unchanged page may close.
    if (texts == _sent) return true;
    _toast->dispatch(_gettext("What you sent has arrived. What you have written since has not been sent yet."));
    return false;
}

}  // namespace korvadia
