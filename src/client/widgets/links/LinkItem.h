#pragma once

#include "messages/LinkHeaderVO.h"
#include "ui/PaddedControl.h"
#include "ui/WidgetTools.h"

namespace korvadia {

// "City: Sparta >". A tap bubbles TRIGGERED with the record from `set_data`. The owner sets the width.
class LinkItem : public PaddedControl {
public:
    static constexpr const char* DARK_STYLE = "DARK_BACKGROUND_STYLE";
    static constexpr const char* PAPER_STYLE = "PAPER_BACKGROUND_STYLE";

    explicit LinkItem(std::string styleName = {});

    void set_descText(Markup text) { change(_descText, std::move(text)); }
    void set_valueText(Markup text) { change(_valueText, std::move(text)); }
    void set_iconTextureId(std::string id) { change(_iconTextureId, std::move(id)); }
    void set_additionalIconTextureId(std::string id) { change(_additionalIconTextureId, std::move(id)); }
    void set_data(Ref<LinkHeaderVO> data) { _data = std::move(data); }

    void set_firstGap(int gap) { change(_firstGap, gap, STYLES); }    // behind the icon
    void set_secondGap(int gap) { change(_secondGap, gap, STYLES); }  // the gap at both sides of the value
    void set_hasLine(bool hasLine) { change(_hasLine, hasLine, STYLES); }
    void set_hasArrow(bool hasArrow) { change(_hasArrow, hasArrow, STYLES); }
    void set_hasGlow(bool hasGlow) { _highlight->set_alpha(hasGlow); }  // lit while the row is pressed
    void set_hasAutoWidth(bool hasAutoWidth) { change(_hasAutoWidth, hasAutoWidth, STYLES); }
    void set_isTextAlignedVerticallyCentered(bool isCentred) { change(_isCentred, isCentred, STYLES); }

    int get_realWidth() const;  // the width of the content, without the arrow

protected:
    void initialize() override;
    void draw() override;

private:
    void refreshParts();
    double layoutAcross(double width);  // gives the height of the content
    void layoutDown(double content, double height);

    Markup _descText, _valueText;
    std::string _iconTextureId, _additionalIconTextureId;
    Ref<LinkHeaderVO> _data;
    int _firstGap = 0, _secondGap = 0;
    bool _hasLine = true, _hasArrow = true, _hasAutoWidth = false, _isCentred = true;

    Button* _highlight = add<Button>("itemRendererHighlightButton");
    DisplayObject *_line, *_arrow;
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    AssetLoadedImage* _additionalIcon = add<AssetLoadedImage>("");
    GlowTextFieldTextRenderer* _label = add(glowText(TextFormatPool::getDefaultText()));
    GlowTextFieldTextRenderer* _value =
        add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BEIGE)));
};

}  // namespace korvadia
