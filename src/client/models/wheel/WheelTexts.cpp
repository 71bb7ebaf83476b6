/*
 * Holds the wording of the wheel event, one complete set for each of the two skins, and picks the
 * set for the skin in use. Both sets fill the same fields, so a screen can show them without
 * knowing the skin. The sets are constants and are never changed; the only thing that varies is
 * the shared skin name in WheelHappeningAssetConstants, which must be set before the texts are
 * asked for.
 */
#include "models/wheel/WheelTexts.h"

#include "models/wheel/WheelHappeningAssetConstants.h"

namespace korvadia {

// The texts repeat rules that are set elsewhere: 24 shrines match NUM_OF_SPOTS, five shards match
// MAX_SHARDS, and "less than two days" matches the limit in WheelHappening::announce. Whoever
// changes one of these numbers must change the texts of both skins too. The fields ending in Hero
// and NoHero are a pair for the two kinds of final reward, a hero or the advisors.
static constexpr WheelTexts TychesTexts{
    .eventTitle = _id("Halcyon Days"),
    .welcomeHeadline = _id("The kingfisher broods, and the sea lies still."),
    .welcomeBody = _id("For as long as the winter storms are silent, Tyche opens a shrine by the sea each day. Behind "
                       "its door a wheel of fortune waits for you."),
    .endsSoonTitle = _id("The storms return"),
    .endsSoonHeadline = _id("The young kingfishers leave their nest."),
    .endsSoonBody = _id("In less than two days the Halcyon Days are over, and Tyche closes her shrines. Turn her wheel "
                        "while you can."),
    .infoIntroTitle = _id("Halcyon Days"),
    .infoIntroDescription = _id("While the kingfisher broods, Tyche opens one of her 24 shrines each day. The wheel "
                                "behind its door turns once for free."),
    .infoWheelIntroDescription =
        _id("Turn the wheel with a quick swipe. The prize on which Tyche lets it stop is yours: "
            "use it at once, or store it."),
    .infoShardDescriptionHero = _id("Some prizes come with the shard of a broken bowl. Gather five, and a hero who "
                                    "drank from it joins you."),
    .infoShardDescriptionNoHero =
        _id("Some prizes come with the shard of a broken bowl. Gather five, and your advisors "
            "serve you at Tyche's expense."),
    .rewardDescriptionHero = _id("The bowl is whole again! A hero has seen its ship sail over the calm sea, and joins "
                                 "you."),
    .rewardDescriptionNoHero = _id("The bowl is whole again! Tyche fills it for all five advisors, and they serve you "
                                   "for a while."),
};

// A field left out here would compile and be filled with its default, so a new field needs a text
// in both sets. Designated initializers must also stand in the order in which WheelTexts declares
// its fields.
static constexpr WheelTexts NwotTexts{
    .eventTitle = _id("Summer of Chronos"),
    .welcomeHeadline = _id("The cicadas sing, and time stands still."),
    .welcomeBody = _id("In the heat of the summer even Chronos takes a rest. Each day he unlocks a shrine on the hills "
                       "for you, and lends you the wheel behind its door."),
    .endsSoonTitle = _id("Summer ends"),
    .endsSoonHeadline = _id("The cicadas fall silent."),
    .endsSoonBody = _id("In less than two days Chronos spreads his wings again, and locks his shrines. Turn his wheel "
                        "while time allows."),
    .infoIntroTitle = _id("Summer of Chronos"),
    .infoIntroDescription = _id("While the sun stands high, Chronos unlocks one of his 24 shrines each day. The wheel "
                                "behind its door turns once for free."),
    .infoWheelIntroDescription = _id("Turn the wheel with a quick swipe. The prize on which Chronos lets it stop is "
                                     "yours: use it at once, or store it."),
    .infoShardDescriptionHero =
        _id("Some prizes come with the shard of an ancient bowl. Gather five, and a hero of its "
            "time joins you."),
    .infoShardDescriptionNoHero = _id("Some prizes come with the shard of an ancient bowl. Gather five, and your "
                                      "advisors have time for you alone."),
    .rewardDescriptionHero = _id("The bowl is as it was in its time! A hero of those days has followed its ship, and "
                                 "joins you."),
    .rewardDescriptionNoHero =
        _id("The bowl is as it was in its time! Chronos gives all five advisors some of his, and "
            "they spend it on you."),
};

// Each skin other than TYCHE gets the second set, even an unknown one or the empty name before a
// skin was set. So there are always texts, while getAssetName returns an empty name in such a
// case. The reference stays valid for the whole run, but it doesn't follow a later change of skin:
// call this again instead of keeping it.
const WheelTexts& WheelTexts::current() {
    return WheelHappeningAssetConstants::get_currentlyActiveHappening() == WheelHappeningAssetConstants::TYCHE
               ? TychesTexts
               : NwotTexts;
}

}  // namespace korvadia
