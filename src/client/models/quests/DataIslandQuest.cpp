/*
 * Turns the type of an island quest into the story that the player reads. IslandQuest cuts the
 * type out of its first side's id and passes it here, so both sides of a quest share one story.
 * The stories stand in a fixed table in English, and only the one that matches is translated, at
 * the moment of the call. Nothing translated is kept between calls, so a change of language needs
 * no reset here.
 */
#include "models/quests/DataIslandQuest.h"

#include "foundation/texts/Underscore.h"

namespace korvadia {

// Compares the whole type, with case, so the caller has to cut off the ending for the side first.
// For "CrusadeGoodIslandQuest" IslandQuest passes "Crusade", which matches the sixth row; the full
// id would match none.
std::string DataIslandQuest::getDescriptionById(std::string_view type) {
    // Each constant of the header has one row here, and a new type needs one too, or its quest
    // shows no story. The table is built at compile time, when no language is known, so it holds
    // the English texts and leaves the translation to _gettext below. The pieces of a story are
    // joined into one string, so the space at the end of a piece belongs to the text.
    static constexpr std::pair<std::string_view, std::string_view> stories[] = {
        {ALL_JUST_AN_EXPLOIT, _id("The workers of a nearby quarry are as strong as oxen. Take their best fighters into "
                                  "your army, or invest in the quarry and let them work.")},
        {CAMP_OF_THE_DESPERATE, _id("Your scouts have found a camp full of injured people. There are too few wagons to "
                                    "bring them all to the city: you must choose whom to save.")},
        {CARAVAN_WITHOUT_PROTECTION, _id("A caravan waits at your gates and asks for an escort. Then again, its fine "
                                         "horses could carry new horsemen of yours.")},
        {CELEBRATIONS_OF_A_RULER, _id("The people want to celebrate in your honor, but a political opponent may use "
                                      "the crowd to harm you. Will you hold the celebrations, or cancel them?")},
        {CHILD_OF_THE_GODS, _id("A poor couple has found a child of the gods. Raise it for your own cause, or help the "
                                "couple and earn the favor of Olympus.")},
        {CRUSADE,
         _id("Dissenters preach of other gods in the streets of your city. Such sacrilege must not go unpunished.")},
        {HERO_OF_THE_POPULACE, _id("A strong young man has beaten up your city guards. He says that they were corrupt, "
                                   "and the people believe him. Do you?")},
        {HOLY_HAUNTED_FOREST, _id("The dryads of a sacred forest haunt a village. The villagers would pay you in wood "
                                  "for driving them out, but the gods are watching.")},
        {INTRIGUE_OF_THE_MERCHANTS, _id("Two merchants are ruined, and each blames the other. Will you help the "
                                        "weapons dealer or the coin minter?")},
        {QUESTION_OF_MATHEMATICS, _id("Your residence is about to be rebuilt when a mathematician warns that the city "
                                      "walls will not hold. Build as planned, or follow his advice.")},
        {REFUGEES_OR_PREY, _id("Rebels are camping in a valley with some of the best troops in the land. They are "
                               "ready to fight, or to buy their freedom with silver.")},
        {RIDDANCE_OF_THE_POOR, _id("There is unrest in the slums. Improve them before the poor revolt, or raze them to "
                                   "make room for more important buildings.")},
        {TEAR_OFF_THE_PAST, _id("An old barracks is falling apart. Pull it down and build a shrine, or renovate it and "
                                "go on training warriors there.")},
        {THE_BROTHEL, _id("There is silver to spare in your treasury. The noble quarter wishes for a tavern; for a "
                          "little more, everybody could have city gardens.")},
        {THE_DESPERATE_VILLAGE, _id("The elder of a village kneels before you. Bandits plunder his people again and "
                                    "again, and he begs you for troops.")},
        {THE_DESTROYED_SHRINE,
         _id("A shrine has been desecrated during the night. The footprints of the offenders lead into the forest.")},
        {THE_EPIDEMIC_PLAGUE, _id("A plague has claimed many victims. To bury them as custom demands takes time; to "
                                  "burn them would be quick.")},
        {THE_LONE_PILGRIM, _id("Your men have found an exhausted pilgrim in the mountains. He carries an old war "
                               "banner, and will not let go of it.")},
        {THE_STRANDED_CAPTAIN, _id("A captain has been washed ashore with the wreck of his ship. A witch has cursed "
                                   "him, he says, and he asks you to hunt her down.")},
        {THE_TOURNAMENT_OF_THE_CHARIOTS,
         _id("A village is holding a chariot race. Show your military strength to win it for your army, or sponsor the "
             "next race to win the favor of the people.")},
        {THREAT_FROM_OUTSIDE,
         _id("An enemy force is marching on your city. Will you hold out behind your walls, or strike first?")},
    };
    // The order of the rows doesn't matter for the result, since no type stands in two of them.
    for (const auto& [known, story] : stories)
        if (known == type) return _gettext(story);
    // Also the answer for the empty type, which IslandQuest passes if it has no sides or if the id
    // holds neither "Good" nor "Evil".
    return "";
}

}  // namespace korvadia
