#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Xml.h"
#include "device/Files.h"
#include "stage/TextureAtlas.h"

namespace korvadia {

class BaseTextureAtlas : public TextureAtlas {
public:
    BaseTextureAtlas(std::string atlasId, Ref<AtfPicture> picture, const Xml& xml)
        : TextureAtlas(std::move(picture), xml), atlasId(std::move(atlasId)) {}

    const std::string atlasId;
};

// Called when an atlas has been loaded; with null if it can't be read.
using AtlasClient = Callable<BaseTextureAtlas*>;

// An atlas, loaded or not, and who uses it. The record lives as long as the application.
class Atlas : public Counted {
public:
    Atlas(std::string id, Xml xml) : id(std::move(id)), xml(std::move(xml)) {}
    const std::string& toString() const { return id; }

    // Counts one more user. Gives the atlas if it is loaded; otherwise the client is called when it is.
    BaseTextureAtlas* addClient(const AtlasClient& client);
    void removeClient(const AtlasClient& client);
    void notifyAndRemoveClients();
    bool get_used() const { return _refCount > 0; }
    int get_refCount() const { return _refCount; }

    void dispose();

    const std::string id;
    const Xml xml;
    std::optional<File> atfFile;
    Ref<BaseTextureAtlas> atlas;
    bool loading = false;
    bool loaded = false;

private:
    int _refCount = 0;
    std::vector<AtlasClient> _clients;
};

}  // namespace korvadia
