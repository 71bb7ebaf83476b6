#pragma once

#include <span>
#include <vector>

#include "core/Signal.h"
#include "stage/TextGlow.h"
#include "stage/TextLayout.h"
#include "stage/Texture.h"

namespace korvadia {

// The drawn letters of a text. Texts that look the same share one picture.
class TextPicture : public Counted, public Listener {
public:
    // `scale`: the size of the letters to that of the layout.
    static Ref<TextPicture> of(const TextLayout& layout, const TextGlow& glow, double scale);
    ~TextPicture() override;

    // A large picture is cut into pieces, one below the other.
    struct Piece {
        Ref<Texture> texture;  // null: the piece has no letters, or was not in sight yet
        Rect at;               // in the text's coordinates
        bool isDrawn = false;
    };
    // The pieces between two heights of the text. A piece is drawn when it is first asked for, and freed when far out
    // of sight.
    std::span<const Piece> piecesBetween(double top, double bottom);
    int get_restorations() const { return _restorations; }  // how often the GPU had lost the picture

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
