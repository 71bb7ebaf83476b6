#include "assets/Atlas.h"

#include <algorithm>

#include "core/Loop.h"

namespace korvadia {

BaseTextureAtlas* Atlas::addClient(const AtlasClient& client) {
    ++_refCount;
    if (loaded) return atlas.get();
    if (std::ranges::find(_clients, client) == _clients.end()) _clients.push_back(client);
    return nullptr;
}

void Atlas::removeClient(const AtlasClient& client) {
    std::erase(_clients, client);
    --_refCount;
}

// One client's error does not keep the others from being told. If a client starts another load, the rest wait for it.
void Atlas::notifyAndRemoveClients() {
    while (!_clients.empty() && !loading) {
        const AtlasClient client = std::move(_clients.front());
        _clients.erase(_clients.begin());
        try {
            client(atlas.get());
        } catch (...) {
            Loop::current().post([error = std::current_exception()] { std::rethrow_exception(error); });
        }
    }
}

void Atlas::dispose() {
    loaded = false;
    if (atlas) atlas->dispose();
    atlas = nullptr;
}

}  // namespace korvadia
