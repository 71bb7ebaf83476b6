/*
 * Builds a table from picture names to texture ids out of the files that describe atlases. JSON
 * metadata is merged first, then the XML files are read, then the ATF files are attached. This
 * order is needed because the metadata decides the kind of an id, and an ATF file needs an atlas
 * to belong to. Images share the ids, which point to the asset manager until the dictionary is
 * destroyed.
 */
#include "assets/TextureIdDictionary.h"

#include <algorithm>
#include <stdexcept>

#include "assets/AssetManager.h"
#include "assets/FallbackTextureId.h"
#include "core/Complaint.h"
#include "core/Number.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/FileHelper.h"

namespace korvadia {

namespace {

// A hash is exactly this many lowercase hexadecimal digits; uppercase ones do not match.
constexpr std::size_t HASH_LENGTH = 32;
constexpr std::string_view HASH_DIGITS = "0123456789abcdef";

struct SubTexture {
    explicit SubTexture(const Xml& xml)
        : name(xml.attribute("name")),
          width(toNumber(xml.attribute("width"))),
          height(toNumber(xml.attribute("height"))) {
        const double frameWidth = toNumber(xml.attribute("frameWidth"));
        const double frameHeight = toNumber(xml.attribute("frameHeight"));
        // The frame's size replaces the plain one only if both sides are positive: 60 x 40 with a
        // frame of 64 x 48 counts as 64 x 48, but with a frame width alone it stays 60 x 40.
        // Written as a negation, the test also turns down NaN.
        if (!(frameWidth > 0 && frameHeight > 0)) return;
        width = frameWidth;
        height = frameHeight;
    }
    std::string name;
    double width, height;
};

bool isMetadata(const std::string& fileName) { return fileName.ends_with(".json"); }

// Only an unknown name gives the fallback. A known id of another kind is returned as it is, so a
// caller that needs a certain kind has to check it, as IAssetLoadedImage::idOfKind does.
template <class Fallback>
Ref<ATextureId> orFallback(Ref<ATextureId> known, const char* kind, const std::string& name) {
    if (known) return known;
    CtraceHelper::addTrace(kind + (" not found for:" + name));
    complain("Unknown picture: \"", name, "\"");
    return make<Fallback>();
}

}  // namespace

TextureIdDictionary::~TextureIdDictionary() {
    for (auto& [name, id] : _textureIds) id->assetManager = nullptr;  // images may outlive the dictionary
    // Another dictionary may have been registered since, and must stay so.
    if (_instance == this) _instance = nullptr;
}

TextureIdDictionary& TextureIdDictionary::get_instance() {
    if (!_instance) throw std::logic_error("TextureIdDictonary needs to be initialized first!");
    return *_instance;
}

void TextureIdDictionary::initialize(const FileDictionary& files) {
    _textureIds.clear();  // a first attempt may have failed half way
    _atlases.clear();
    _preload.clear();
    _metadata = {};
    loadFiles(files);
    addTextureId("", make<EmptyTextureId>());
    // Registered last, so that after a failed first attempt get_instance() still throws instead of
    // giving a half-filled dictionary.
    _instance = this;
    _isInitialized = true;
}

void TextureIdDictionary::loadFiles(const FileDictionary& files) {
    FilesByAtlas xmlFiles, atfFiles;
    for (const File& file : files.getAllFiles())
        if (isMetadata(file.name()))
            mergeJsonFile(FileHelper::readObjectFromJsonFile(file));
        else
            sortFile(file, xmlFiles, atfFiles);
    // By now the metadata of all files is merged, so the order in which the files were listed does
    // not affect the kinds of the ids.
    for (const auto& [id, file] : xmlFiles) loadAtlas(id, file);
    for (const auto& [id, file] : atfFiles) loadAtfFile(id, file);
}

// Several metadata files add up. If two describe the same scale-3 or scale-9 name, the later one
// wins.
void TextureIdDictionary::mergeJsonFile(Json file) {
    for (const Json name : file["preload"].items()) _preload.push_back(name.text());
    for (const Json prefix : file["movieclips"].items()) _metadata.movieclips.push_back(prefix.text());
    for (const auto& [name, image] : file["scale3Images"].members())
        _metadata.scale3Images[name] = {image["firstRegionSize"].number(), image["secondRegionSize"].number(),
                                        image["direction"].text() == "vertical", image["tiled"].flag()};
    for (const auto& [name, image] : file["scale9Images"].members())
        _metadata.scale9Images[name] = {image["rectX"].number(), image["rectY"].number(), image["rectWidth"].number(),
                                        image["rectHeight"].number()};
}

std::string TextureIdDictionary::basenameOf(const std::string& fileName) {
    // For these atlases the beginning of the name is enough, and no hash is needed:
    // map_textures_rocks.atf gives map_textures_rocks.
    for (const auto map : NEEDED_MAP_ATLASES)
        if (fileName.starts_with(map)) return std::string(map);
    // Tries the dots from the last to the first, since a name may have two extensions. For ui_
    // followed by 32 digits and .xml.gz, the dot before gz fails and the one before xml gives ui.
    // A dot at index 0 ends the search, as dot - 1 would wrap round.
    for (std::size_t dot = fileName.rfind('.'); dot != 0 && dot != fileName.npos; dot = fileName.rfind('.', dot - 1)) {
        // An underscore and the hash take 33 characters before the dot; the first test keeps the
        // index from wrapping when there are fewer.
        if (dot < HASH_LENGTH + 1 || fileName[dot - HASH_LENGTH - 1] != '_') continue;
        const auto hash = std::string_view(fileName).substr(dot - HASH_LENGTH, HASH_LENGTH);
        if (hash.find_first_not_of(HASH_DIGITS) == hash.npos) return fileName.substr(0, dot - HASH_LENGTH - 1);
    }
    return {};
}

// Each id keeps one file of a kind, and a later file replaces an earlier one. Files that fit
// nowhere are traced and skipped.
void TextureIdDictionary::sortFile(const File& file, FilesByAtlas& xmlFiles, FilesByAtlas& atfFiles) const {
    const std::string name = file.name(), id = basenameOf(name);
    // The kind begins at the first dot, so a.b.xml has the kind .b.xml and is not recognized.
    // Without a dot the start is limited to the name's length, which gives an empty kind where
    // substr would otherwise throw.
    std::string_view kind = std::string_view(name).substr(std::min(name.find('.'), name.size()));
    if (kind.ends_with(".gz")) kind.remove_suffix(3);
    if (id.empty() || (kind != ".atf" && kind != ".xml"))
        CtraceHelper::addTrace("File extension not recognized: " + name);
    else
        (kind == ".xml" ? xmlFiles : atfFiles)[id] = file;
}

void TextureIdDictionary::loadAtlas(const std::string& id, const File& xmlFile) {
    const auto atlas = make<Atlas>(id, Xml::parse(Files::current().read(xmlFile)));
    for (const Xml& texture : atlas->xml.children("SubTexture")) addSubTexture(texture, atlas);
    // Entered after its pictures, so getAtlas does not find an atlas whose reading failed half
    // way.
    _atlases[id] = atlas;
}

void TextureIdDictionary::addSubTexture(const Xml& xml, const Ref<Atlas>& atlas) {
    const auto [name, width, height] = SubTexture(xml);
    for (const std::string& prefix : _metadata.movieclips) {
        if (!name.starts_with(prefix)) continue;
        // All frames share one id under the prefix, with the size of the first frame met. With the
        // prefix run, the pictures run_01 and run_02 give the single id run and get none of their
        // own.
        if (!_textureIds.contains(prefix)) addTextureId(prefix, make<MovieclipTextureId>(atlas, prefix, width, height));
        return;
    }
    const auto scale3 = _metadata.scale3Images.find(name);
    const auto scale9 = _metadata.scale9Images.find(name);
    // A name that is listed under both kinds becomes a scale-3 picture.
    if (scale3 != _metadata.scale3Images.end()) {
        const auto& [first, second, isVertical, isTiled] = scale3->second;
        addTextureId(name, make<Scale3TextureId>(atlas, name, width, height, first, second, isVertical, isTiled));
    } else if (scale9 != _metadata.scale9Images.end()) {
        addTextureId(name, make<Scale9TextureId>(atlas, name, width, height, scale9->second));
    } else {
        addTextureId(name, make<AtlasTextureId>(atlas, name, width, height));
    }
}

void TextureIdDictionary::addTextureId(const std::string& name, Ref<ATextureId> textureId) {
    // Creates an empty slot for a new name, which is filled below. A taken slot throws instead of
    // being replaced, since a picture is found by its name alone, whatever its atlas.
    auto& known = _textureIds[name];
    if (known)
        throw std::runtime_error("Duplicate TextureId name: " + name + " used for " + known->toString() + " and " +
                                 textureId->toString());
    // Atlas ids load through this pointer, so an id has to be entered here before an image uses
    // it.
    textureId->assetManager = &*_assetManager;
    known = std::move(textureId);
}

// A downloaded atlas may be older than the game, which may no longer know it. That is no error.
void TextureIdDictionary::loadAtfFile(const std::string& id, const File& file) {
    // The atlas must exist already, which is why loadFiles takes the ATF files last. A missing one
    // is let pass only for files under File::Storage; elsewhere it throws and ends the
    // initialization.
    const std::string missing = "XML file not loaded for " + id + "! Check downloader!";
    if (const auto atlas = getAtlas(id))
        atlas->atfFile = file;
    else if (file.root == File::Storage)
        CtraceHelper::addTrace(missing);
    else
        throw std::runtime_error(missing);
}

// The list names pictures, but whole atlases are requested. A name that is unknown or whose id has
// no atlas, such as the empty picture, throws; atlases of the names before it have been requested
// by then.
void TextureIdDictionary::preload() {
    checkInitialized();
    for (const std::string& name : _preload) {
        const auto found = _textureIds.find(name);
        const auto id = found == _textureIds.end() ? nullptr : as<AtlasTextureId>(found->second);
        if (!id)
            throw std::runtime_error("Requested preloading of '" + name +
                                     "' which is not on a textureatlas! Please check preload.json for correctness");
        _assetManager->preloadTextureAtlas(*id->atlas);
    }
}

void TextureIdDictionary::checkInitialized() const {
    if (!_isInitialized) throw std::logic_error("TextureIdDictonary needs to be initialized first!");
}

// Gives null for an unknown name, without a trace or complaint, so isTextureIdKnown can be used as
// a plain question.
Ref<ATextureId> TextureIdDictionary::getTextureIdFromDictionary(const std::string& textureName) const {
    checkInitialized();
    const auto found = _textureIds.find(textureName);
    return found == _textureIds.end() ? nullptr : found->second;
}

bool TextureIdDictionary::isTextureIdKnown(const std::string& textureName) const {
    return getTextureIdFromDictionary(textureName) != nullptr;
}

Ref<ATextureId> TextureIdDictionary::getTextureId(const std::string& textureName) const {
    return orFallback<FallbackTextureId>(getTextureIdFromDictionary(textureName), "TextureId", textureName);
}

Ref<ATextureId> TextureIdDictionary::getScale3TextureId(const std::string& textureName) const {
    return orFallback<FallbackScale3TextureId>(getTextureIdFromDictionary(textureName), "Scale3TextureId", textureName);
}

Ref<ATextureId> TextureIdDictionary::getScale9TextureId(const std::string& textureName) const {
    return orFallback<FallbackScale9TextureId>(getTextureIdFromDictionary(textureName), "Scale9TextureId", textureName);
}

// Does not check for initialization, because loadAtfFile calls it while the files are still being
// read.
Ref<Atlas> TextureIdDictionary::getAtlas(std::string_view atlasId) const {
    const auto found = _atlases.find(atlasId);
    return found == _atlases.end() ? nullptr : found->second;
}

}  // namespace korvadia
