#pragma once

#include "ui/WidgetTools.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// A number or a word behind a small picture.
class Figure : public LayoutGroup {
public:
    explicit Figure(const std::string& icon) : LayoutGroup(row({.gap = scaled(6), .across = Align::center})) {
        _icon->set_textureName(icon);
        _icon->resize(scaled(32), scaled(32));
    }

    void set_icon(const std::string& icon) { _icon->set_textureName(icon); }
    void set_text(std::string text) { _text->set_text(std::move(text)); }
    void set_number(int number) { set_text(std::to_string(number)); }
    void set_isLacking(bool isLacking) {  // true: the player has less than this
        _text->set_textFormat(TextFormatPool::getCalibriDefaultText(
            TextAlign::left, isLacking ? TextFormatPool::RED : TextFormatPool::BEIGE));
    }

private:
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    Label* _text = add<Label>("", "BEIGE_TEXT");
};

// A row for a town, an alliance or the like: its name above a line of figures.
template <class Item>
class PlaceRow : public BaseSingleSelectItemRenderer<Item> {
public:
    void set_showsLine(bool shows) { _line->set_visible(shows); }  // the line below the row

protected:
    PlaceRow()
        : BaseSingleSelectItemRenderer<Item>(column(
              {.gap = scaled(12), .padding = {scaled(12), scaled(30), 0, scaled(30)}, .across = Align::stretch})) {
        LayoutGroup& self = *this;
        _body = self.add<LayoutGroup>(row({.gap = scaled(18), .across = Align::center}));
        _texts = _body->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
        _texts->anchor().percentWidth(100);
        _name = _texts->add(glowText(TextFormatPool::getCalibriHeadlineText()));
        _name->set_wordWrap(true);
        _name->set_touchable(true);
        _figures = addLine();
        _line = self.add<AssetLoadedScale3Image>("subscreen_h_line");
        _line->set_alpha(0.8);
    }

    LayoutGroup* addLine() { return _texts->add<LayoutGroup>(row({.gap = scaled(22), .across = Align::center})); }

    LayoutGroup* _body;  // what is added here stands at the row's end
    LayoutGroup *_texts, *_figures;
    TextRenderer* _name;

private:
    DisplayObject* _line;
};

}  // namespace korvadia
