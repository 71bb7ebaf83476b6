#include "models/player/Drafts.h"

#include "device/Window.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "server/Session.h"

namespace korvadia {

constexpr std::string_view PROPERTY = "drafts";
constexpr std::size_t MOST = 20;

Drafts::Drafts() {
    try {
        _saved = EncryptedLocalStoreService::getProperty(PROPERTY).value_or("{}");
        if (const auto saved = JsonValue::parse(_saved); saved.view().isObject()) _texts = saved;
    } catch (const JsonError&) {  // they are lost
    }
    Window::current().deactivated.add(this, &Drafts::save);
    Window::current().closing.add(this, &Drafts::save);
}

std::string Drafts::keyOf(const std::string& topic) const {
    const auto& player = _session->player;
    return _session->worldUrl + " " + std::to_string(player ? player->playerId : 0) + " " + topic;
}

std::optional<Drafts::Texts> Drafts::find(const std::string& key) const {
    Texts texts;
    for (const Json text : _texts[key].items()) texts.push_back(text.text());
    return texts.empty() ? std::nullopt : std::optional(std::move(texts));
}

void Drafts::keep(const std::string& key, const std::optional<Texts>& texts) {
    _texts.remove(key);
    if (texts) _texts.set(key, *texts);
    if (_texts.view().size() > MOST) _texts.remove(_texts.view().members().front().key);
}

void Drafts::save() {
    gameMayEnd.dispatch();
    _texts = _texts.copy();
    if (std::string texts = _texts.view().write();
        texts != _saved && EncryptedLocalStoreService::setProperty(PROPERTY, texts))
        _saved = std::move(texts);
}

}  // namespace korvadia
