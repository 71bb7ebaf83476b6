#pragma once

// The course of the wall in the town's picture. The art draws the wall there, and taps on it are taken there.
namespace korvadia::town_wall {

struct Corner {
    double x, y;  // at the wall's foot
    bool hasTower = false;
};

inline constexpr Corner COURSE[] = {{22, 374, true},  {150, 382}, {312, 390, true}, {352, 446},
                                    {470, 530, true}, {556, 598}, {640, 610},       {770, 614},
                                    {912, 660, true}, {994, 747}, {1170, 747},      {1238, 694, true}};
inline constexpr double HEIGHT = 40;  // of the wall's last stage, without the battlements
// The top left corner of the wall's pictures.
inline constexpr double LEFT = 0, TOP = 214;

}  // namespace korvadia::town_wall
