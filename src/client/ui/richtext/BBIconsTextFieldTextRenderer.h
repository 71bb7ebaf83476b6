#pragma once

#include "ui/richtext/BBCodeTransformHelper.h"
#include "ui/text/Label.h"

namespace korvadia {

class AssetLoadedImage;

// What the link target of a block says.
struct BBBlockVo {
    int get_id() const;             // of an application or an invitation
    std::string get_score() const;  // "1200" of "1200,Leonidas"
    std::string get_playerName() const;

    std::string payload;
};

// Shows a text that was made from codes: icons, buttons and panels lie where the text's marks keep room. A tap on a
// button raises TextFieldTextRendererLinkClickHelper::LINK, like a tap on a link.
class BBIconsTextFieldTextRenderer : public Label {
public:
    using Identifier = BBCodeTransformHelper::Identifier;
    using PanelFactory = Ref<DisplayObject> (*)(const BBBlockVo& block);

    // Sets the function that makes the panels for blocks of this kind. Without one, their room stays empty.
    static void enterPanel(Identifier identifier, PanelFactory factory);

    explicit BBIconsTextFieldTextRenderer(const Markup& text = {}, std::string styleName = {});

    void set_linkButtonStyles(std::string styles);  // without an alignment, which the text decides

    DisplayObject* hitTest(Point local, bool forTouch = true) override;

protected:
    void drawText() override;

private:
    void addIcon(const std::string& texture, int placeholder);
    void addBlock(Identifier identifier, int begin, int end);
    Ref<DisplayObject> makeLinkButton(Identifier identifier, const TextFormat& format);

    std::string _linkButtonStyles;
    std::vector<AssetLoadedImage*> _icons;  // reused for the next text
    std::size_t _iconsInUse = 0;
    std::vector<DisplayObject*> _overlays;
};

}  // namespace korvadia
