#pragma once

#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature accountFeature, worldFeature, townFeature, constructionFeature, unitFeature, researchFeature,
    godFeature, goldFeature, mapFeature, questFeature, activityFeature, errorFeature;
extern const Feature unplayedFeature;  // what the initial data holds of features that nobody can play here yet

}  // namespace korvadia::practice
