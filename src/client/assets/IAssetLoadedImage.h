#pragma once

#include "assets/TextureId.h"

namespace korvadia {

// A picture that is shown by its name. Until the atlas is loaded the picture is empty, but has its size.
class IAssetLoadedImage {
public:
    IAssetLoadedImage(const IAssetLoadedImage&) = delete;
    virtual ~IAssetLoadedImage() { giveBack(); }

    const std::string& get_textureName() const { return _textureName; }
    void set_textureName(const std::string& name);  // keeps the size
    const Ref<ATextureId>& get_textureId() const { return _textureId; }

    bool get_isLoading() const { return _isLoading; }
    void set_isLoading(bool isLoading);
    Signal<IAssetLoadedImage&> loadingChangedSignal;

    virtual void onBitmapTextureLoaded(Ref<Texture> texture) = 0;  // shows a texture that is in no atlas

    AtlasClient get_client() { return {&_client, &Client::onAtlasLoaded}; }

protected:
    explicit IAssetLoadedImage(const std::string& textureName) : _textureName(textureName) {}

    virtual Ref<ATextureId> findTextureId(const std::string& name) const;
    virtual void load() = 0;  // shows what the id gives
    virtual void onAtlasLoaded(BaseTextureAtlas& atlas) = 0;
    Ref<Texture> textureOn(BaseTextureAtlas& atlas) const;  // by the picture's name; throws if the atlas has none
    void loadFirst();
    void giveBack();  // gives the atlas back, once

    template <class T>
    T& id() const {
        return static_cast<T&>(*_textureId);
    }
    // The texture id as the kind that this image needs; throws if it is of another.
    template <class T>
    Ref<ATextureId> idOfKind(Ref<ATextureId> found) const {
        if (!as<T>(found)) refuse(*found);
        return found;
    }

private:
    [[noreturn]] void refuse(const ATextureId& found) const;

    struct Client : Listener {
        explicit Client(IAssetLoadedImage& image) : image(image) {}
        void onAtlasLoaded(BaseTextureAtlas* atlas);
        IAssetLoadedImage& image;
    };

    std::string _textureName;
    Ref<ATextureId> _textureId;
    bool _isLoading = false;
    Client _client{*this};
};

// Adds a name to a picture of the stage or the controls.
template <class Picture>
class AssetLoaded : public Picture, public IAssetLoadedImage {
public:
    void dispose() override {
        Picture::dispose();
        giveBack();
    }

protected:
    template <class... Values>
    explicit AssetLoaded(const std::string& textureName, Values&&... values)
        : Picture(static_cast<Values&&>(values)...), IAssetLoadedImage(textureName) {}
};

// For pictures that show a single texture.
template <class Picture>
class AssetLoadedWhole : public AssetLoaded<Picture> {
protected:
    using AssetLoaded<Picture>::AssetLoaded;
    void load() override { this->set_texture(this->get_textureId()->loadTexture(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override {
        this->set_texture(atlas.getTexture(this->template id<AtlasTextureId>().textureName));
    }
};

// For pictures that are cut into slices.
template <class Picture, class Id>
class AssetLoadedSlices : public AssetLoaded<Picture> {
public:
    void onBitmapTextureLoaded(Ref<Texture> texture) override {
        this->set_textures(get_id().buildTextures(std::move(texture)));
        this->set_isLoading(false);
    }

protected:
    using AssetLoaded<Picture>::AssetLoaded;
    const Id& get_id() const { return this->template id<Id>(); }
    void load() override { this->set_textures(this->template id<Id>().loadTextures(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override {
        this->set_textures(get_id().buildTextures(this->textureOn(atlas)));
    }
};

}  // namespace korvadia
