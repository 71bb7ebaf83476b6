/*
 * Declares the renderer of a main menu tile, which keeps the latest counts and membership so that
 * it can redraw itself when either changes or a new item arrives.
 */
#pragma once

#include "models/reports/ReportStatusModel.h"
#include "screens/menu/MainMenuItemFactory.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class Button;
class SimpleBadge;
class TextRenderer;
struct TextFormat;

// A tile of the main menu.
class MainMenuItemRenderer : public AbstractItemRenderer<MainMenuItem> {
public:
    MainMenuItemRenderer();

    void addBadgeData(const ReportStatusData& status);
    void set_isPlayerInAlliance(bool isInAlliance);

private:
    void show(const MainMenuItem& item) override;
    void showState();
    int countFor(const MainMenuItem& item) const;

    ReportStatusData _status;
    // Until the membership is known, the forum tile is shown as locked.
    bool _isPlayerInAlliance = false;
    Button* _button;
    TextRenderer* _caption;
    Ref<const TextFormat> _captionFormat;  // the format that the caption's style gives
    SimpleBadge* _badge;
};

}  // namespace korvadia
