#pragma once

#include "ui/frames/SimpleBackground.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class GlowTextFieldTextRenderer;

// Shows one record on a sheet of paper, under a headline. A holder slides it in.
class BaseDetailScreen : public BaseScreen {
public:
    void set_titleText(std::string text);  // an empty title changes nothing
    // While the content is hidden, the paper covers everything.
    void set_contentVisible(bool isVisible) override;
    void setProperty(std::string_view name, const Value& value) override;

    bool isReopened = false;  // on the way back from another window: for a detail that is a list itself

    int get_scaledLeftPadding() const { return toPixels(BG_PADDING_LEFT); }
    int get_scaledRightPadding() const { return toPixels(BG_PADDING_RIGHT); }

protected:
    void setPaddings() override;
    void initialize() override;
    virtual void initializeBG();
    void toggleBackground();

    void layOutContent(double freeBelow) override;
    void setContentContainerDimensionsTopPadding() override;  // throws
    void setContentContainerDimensionsBottomPadding(int bottomPadding = 0) override { layOutContent(bottomPadding); }
    virtual void layoutTitle();
    std::vector<DisplayObject*> get_frame() const override;

    // Both are null until `initializeComponents` has run.
    GlowTextFieldTextRenderer* _titleTextRenderer = nullptr;
    SimpleBackground* _background = nullptr;
    std::string _titleText;
    int BG_PADDING_LEFT = 0, BG_PADDING_RIGHT = 0;

private:
    bool _contentVisible = true;
};

}  // namespace korvadia
