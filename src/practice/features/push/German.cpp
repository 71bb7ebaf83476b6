/*
 * Gives the German for the refusals that a player's answer to a campaign can meet.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German campaignTexts[] = {
    {"This offer does not exist.", "Dieses Angebot gibt es nicht."},
    {"This offer is over.", "Dieses Angebot ist vorbei."},
};

extern const Feature campaignGerman{.german = campaignTexts};

}  // namespace korvadia::practice
