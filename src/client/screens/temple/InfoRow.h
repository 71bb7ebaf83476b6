/*
 * Lays out a square picture beside a column of texts that starts with the title and grows with
 * each call of addText. Subclasses can reach the column to put other widgets between the
 * paragraphs.
 */
#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A picture, and beside it a title over paragraphs.
class InfoRow : public LayoutGroup {
public:
    InfoRow(const std::string& textureId, double pictureSide, const std::string& title)
        : LayoutGroup(row(scaled(20))),
          _picture(add<AssetLoadedImage>(textureId)),
          _texts(add<LayoutGroup>(column({.gap = scaled(6), .across = Align::stretch}))) {
        _picture->resize(scaled(pictureSide), scaled(pictureSide));
        _texts->anchor().percentWidth(100);
        addText(title, "TRAJAN YELLOW_TEXT MEDIUM_TEXT");
    }

    // Returns the new label so that the caller can go on to change it, for example to give it
    // markup.
    Label* addText(const std::string& text, const std::string& style) {
        return _texts->add<Label>(text, style + " MULTILINE");
    }

protected:
    AssetLoadedImage* const _picture;
    LayoutGroup* const _texts;
};

}  // namespace korvadia
