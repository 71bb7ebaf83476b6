#pragma once

#include <span>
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
        Ref<Texture> texture;  // none: it has no letters, or was not seen
        Rect at;               // in the text's coordinates
        bool isDrawn = false;
    };
    // Those between two heights of the text. They are drawn when first asked for, and end when far out of sight.
    std::span<const Piece> piecesBetween(double top, double bottom);
    int get_restorations() const { return _restorations; }  // how often the GPU had lost it

private:
    TextPicture(const TextLayout& layout, const TextGlow& glow, double scale);
    int pieceAt(double y) const;
    void drawPiece(int index);
    void restore(Texture& texture, int index);

    Ref<const TextLayout> _layout;
    TextGlow _glow;
    double _scale;
    std::vector<Piece> _pieces;
    int _restorations = 0;
};

}  // namespace korvadia
