#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "assets/FileDictionary.h"
#include "assets/TextureId.h"
#include "core/Inject.h"

namespace korvadia {

class Json;

// All pictures by their names, whichever atlas they lie in.
class TextureIdDictionary {
public:
    static constexpr std::array<std::string_view, 7> NEEDED_MAP_ATLASES = {
        "map_textures_islands_1", "map_textures_islands_2", "map_textures_rocks", "map_textures_foreground_HDPI",
        "map_textures_water",     "map_textures_temples",   "map_textures_towns"};

    ~TextureIdDictionary();
    static TextureIdDictionary& get_instance();  // only after initialize()
    static bool knows(const std::string& textureName) { return _instance && _instance->isTextureIdKnown(textureName); }

    // Reads the descriptions of atlases among these files. Their pictures are loaded only when somebody shows them.
    void initialize(const FileDictionary& files);
    void loadFiles(const FileDictionary& files);
    void preload();

    // The id for this name. An unknown name gives a fallback, the empty name an empty picture.
    Ref<ATextureId> getTextureId(const std::string& textureName) const;
    Ref<ATextureId> getScale3TextureId(const std::string& textureName) const;
    Ref<ATextureId> getScale9TextureId(const std::string& textureName) const;
    Ref<ATextureId> getTextureIdFromDictionary(const std::string& textureName) const;  // none: unknown
    bool isTextureIdKnown(const std::string& textureName) const;
    Ref<Atlas> getAtlas(std::string_view atlasId) const;  // none: unknown

    void addTextureId(const std::string& name, Ref<ATextureId> textureId);

    // The id of the atlas that a file belongs to; empty if the file's name contains none.
    static std::string basenameOf(const std::string& fileName);

private:
    using FilesByAtlas = std::map<std::string, File>;
    struct Metadata {
        struct Scale3 {
            double first, second;
            bool isVertical, isTiled;
        };
        std::vector<std::string> movieclips;
        std::map<std::string, Scale3> scale3Images;
        std::map<std::string, Rect> scale9Images;
    };

    void checkInitialized() const;
    void mergeJsonFile(Json file);
    void sortFile(const File& file, FilesByAtlas& xmlFiles, FilesByAtlas& atfFiles) const;
    void loadAtlas(const std::string& id, const File& xmlFile);
    void addSubTexture(const Xml& texture, const Ref<Atlas>& atlas);
    void loadAtfFile(const std::string& id, const File& file);

    Inject<AssetManager> _assetManager;
    std::map<std::string, Ref<ATextureId>> _textureIds;
    std::map<std::string, Ref<Atlas>, std::less<>> _atlases;
    std::vector<std::string> _preload;
    Metadata _metadata;
    bool _isInitialized = false;

    static inline TextureIdDictionary* _instance = nullptr;
};

}  // namespace korvadia
