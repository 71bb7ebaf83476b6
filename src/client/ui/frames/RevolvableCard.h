#pragma once

#include "ui/Kit.h"

namespace korvadia {

class TurningContainer;

// Shows one of two contents. A content raises REVOLVE, from anywhere inside, to turn the card over.
class RevolvableCard : public Control {
public:
    static constexpr EventId<> REVOLVE{"RevolvableCardEventMap.Revolve"};  // bubbles
    static constexpr EventId<> REVOLVE_COMPLETE{"RevolvableCardEventMap.RevolveComplete"};
    static constexpr std::string_view SIDE_FRONT = "SIDE_FRONT", SIDE_BACK = "SIDE_BACK";
    static constexpr double SECONDS = 0.4;

    RevolvableCard();
    static void addTurnButton(LayoutGroup& side, std::string look);  // in the side's upper right corner

    const Ref<Control>& get_frontContent() const { return _front; }
    void set_frontContent(Ref<Control> content) { setContent(_front, std::move(content)); }
    const Ref<Control>& get_backContent() const { return _back; }
    void set_backContent(Ref<Control> content) { setContent(_back, std::move(content)); }
    // Design sizes.
    void set_horizontalPadding(int padding) { change(_horizontalPadding, padding, SIZE); }
    void set_bottomPadding(int padding) { change(_bottomPadding, padding, SIZE); }
    // Makes the card as high as the higher side, in place of a height that the owner sets.
    void set_isAsHighAsContent(bool isAsHigh) { change(_isAsHighAsContent, isAsHigh, SIZE); }
    std::string_view get_currentSide() const { return _currentSide; }
    void showBack();  // at once, without turning

protected:
    void draw() override;

private:
    void setContent(Ref<Control>& place, Ref<Control> content);
    void layOut(Control& content);
    void revolve();
    void showFacingSide();
    void onTurned();

    TurningContainer* _turner;
    Ref<Control> _front, _back;
    int _horizontalPadding = 0, _bottomPadding = 0;
    std::string_view _currentSide = SIDE_FRONT;
    bool _isTurning = false, _isAsHighAsContent = false;
};

}  // namespace korvadia
