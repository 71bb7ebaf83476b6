#pragma once

#include "ui/richtext/BBCodeTransformHelper.h"
#include "ui/text/Label.h"

namespace korvadia {

class AssetLoadedImage;

// What the link target of a block says.
struct BBBlockVo {
    int get_id() const;             // of an application or an invitation
    std::string get_score() const;  // "1200,Leonidas"
    std::string get_playerName() const;

    std::string payload;
};

// A text that has come from BB code: icons, buttons and panels lie in the room that its marks keep. A tap on a button
// tells TextFieldTextRendererLinkClickHelper::LINK, as one on a link does.
class BBIconsTextFieldTextRenderer : public Label {
public:
    using Identifier = BBCodeTransformHelper::Identifier;
    using PanelFactory = Ref<DisplayObject> (*)(const BBBlockVo& block);

    // Says who makes the panel for blocks of this kind. Without one their room stays empty.
    static void enterPanel(Identifier identifier, PanelFactory factory);

    explicit BBIconsTextFieldTextRenderer(const Markup& text = {}, std::string styleName = {});

    void set_linkButtonStyles(std::string styles);  // their alignment is not the caller's

    DisplayObject* hitTest(Point local, bool forTouch = true) override;

protected:
    void drawText() override;

private:
    void addIcon(const std::string& texture, int placeholder);
    void addBlock(Identifier identifier, int begin, int end);
    Ref<DisplayObject> makeLinkButton(Identifier identifier, const TextFormat& format);

    std::string _linkButtonStyles;
    std::vector<AssetLoadedImage*> _icons;  // they serve one text after another
    std::size_t _iconsInUse = 0;
    std::vector<DisplayObject*> _overlays;
};

}  // namespace korvadia
