#pragma once

#include "controls/Control.h"
#include "stage/Color.h"

namespace korvadia {

class AssetLoadedImage;
class God;
class GlowTextFieldTextRenderer;
class MaskedInjuryOverlay;
class PlayerHeroData;
struct HeroesMetaModelData;

// An arc round the view's origin. It is drawn as a part of a disc, whose middle the button covers.
class CircularDisplay : public Control {
public:
    static constexpr int FULL_ARC = 300;  // degrees
    struct Look {
        int radius, startAngle;
        Color color, glow;
        double glowStrength;
    };

    explicit CircularDisplay(const Look& look);
    void show(int value, int maximum);

protected:
    void draw() override;

private:
    const Look _look;
    int _arc = 0;
};

// A number on a dark plate.
class NumberPlate : public Control {
public:
    explicit NumberPlate(const std::string& rimColor);  // "blue", "red" or "none"
    void show(int number, bool isFull = false);

protected:
    void draw() override;

private:
    GlowTextFieldTextRenderer* _number;
};

// A round picture that hangs below the resource strip, with a number under it. A tap on the picture or the number
// raises TRIGGERED.
class BaseHeaderButton : public Control {
public:
    enum Side { LEFT, RIGHT };
    const std::string& get_picture() const;

protected:
    BaseHeaderButton(Side side, const std::string& textBoxColorGlow);
    void set_picture(const std::string& name);
    // Both functions add a part right behind the picture, in front of parts that were added before.
    DisplayObject* addAround(const char* picture);
    CircularDisplay* addRing(int beyondPicture, Color color, Color glow, double glowStrength);

    const Side _side;
    Point _centre;
    Control* _button;
    AssetLoadedImage* _picture;
    NumberPlate* _plate;
};

class RankHeaderButton : public BaseHeaderButton {
public:
    RankHeaderButton() : BaseHeaderButton(LEFT, "none") { set_picture("headerbutton_ranking"); }
    void set_rank(int rank) { _plate->show(rank); }
};

// The hero whose home is the active town, with level, progress to the next level, and wounds.
class HeroHeaderButton : public BaseHeaderButton {
public:
    HeroHeaderButton();
    void show(const PlayerHeroData* hero, const HeroesMetaModelData* meta, double serverTimeMs);

private:
    CircularDisplay* _experience;
    MaskedInjuryOverlay* _injury;
};

// The god of the active town with the favor, and the fury if there is any.
class GodHeaderButton : public BaseHeaderButton {
public:
    GodHeaderButton();
    void set_god(const God* god);
    Point get_favorTarget() const { return toStage(_centre); }

private:
    DisplayObject* _furyRim;
    CircularDisplay* _fury;
    CircularDisplay* _favor;
    NumberPlate* _furyPlate;
};

}  // namespace korvadia
