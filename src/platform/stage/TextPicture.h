#pragma once

#include <vector>

#include "core/Signal.h"
#include "stage/TextGlow.h"
#include "stage/TextLayout.h"
#include "stage/Texture.h"

namespace korvadia {

// The letters of a text as they are shown. Texts that look the same share it.
class TextPicture : public Counted, public Listener {
public:
    // Drawn so many times larger than the text.
    static Ref<TextPicture> of(const TextLayout& layout, const TextGlow& glow, double scale);
    ~TextPicture() override;

    // Large ones are cut into several, one below the other.
    struct Piece {
        Ref<Texture> texture;
        Rect at;  // in the text's coordinates
    };
    const std::vector<Piece>& get_pieces() const { return _pieces; }
    int get_restorations() const { return _restorations; }  // how often the GPU had lost it

private:
    TextPicture(const TextLayout& layout, const TextGlow& glow, double scale);
    void restore(Texture& texture);

    Ref<const TextLayout> _layout;
    TextGlow _glow;
    double _scale;
    std::vector<Piece> _pieces;
    int _restorations = 0;
};

}  // namespace korvadia
