/*
 * Checks the models that learn about the world from its initial data, along with the comparison of
 * versions and the log of the profiler. The model tests hand JSON to initialize() and read back
 * what the getters make of it, defaults and odd values included. The plain tests for Version and
 * ProfilingService need no played servers.
 */
#include "client/server/PlayedServers.h"
#include "server/FeatureBlockedModel.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/MaintenanceModel.h"
#include "server/api/ProfilingService.h"

namespace korvadia {
namespace {

TEST(Version, ComparesNumbers) {
    // All are held against 2.94.0. The parts compare as numbers: 2.100.0 is enough since 100 is
    // above 94, though as text it would sort before, and 2.9.99 isn't since 9 is below. Words
    // before the number don't matter, and an empty text passes. The last case passes in spite of
    // its 2.1; its third number is too large for 32 bits.
    const struct {
        const char* text;
        bool isEnough;
    } cases[] = {
        {"2.94.0", true},          {"2.93.12", false},          {"2.100.0", true}, {"3.0.0", true}, {"12.3.4", true},
        {"release-2.95.1", true},  {"release-2.9.99-b", false}, {"2.94", true},    {"0.0.0", true}, {"", true},
        {"x2.1.99999999999", true}};
    for (const auto& [text, isEnough] : cases)
        EXPECT_EQ(Version(text).isGreaterOrEqualThan({"2.94.0"}), isEnough) << text;
    // Names without numbers are enough only for the same name.
    EXPECT_TRUE(Version("master").isGreaterOrEqualThan({"master"}));
    EXPECT_FALSE(Version("master").isGreaterOrEqualThan({"develop"}));
}

class WorldModelsTest : public PlayedServers {};

TEST_F(WorldModelsTest, KnowTheWorldFromItsInitialData) {
    auto& world = get<GameWorldModel>();
    EXPECT_EQ(world.get_chunkSize(), 50u);
    world.initialize(JsonValue::parse(
        R"({"map_size":1200,"game_speed":"2.5","urls":{"support":"https://help.example"},"version":{"branch":"2.93.9"},
        "game_config":{"killpoint_multiplier_own_units":2.5,"end_game_type":"end_game_type_olympus"}})"));
    // A twentieth of the map size: 1200 gives 60. Before any data came, it was 50.
    EXPECT_EQ(world.get_chunkSize(), 60u);
    // The speed arrives as text and keeps its fraction, while the multiplier below loses it: 2.5
    // becomes 2.
    EXPECT_EQ(world.gameSpeed, 2.5);
    EXPECT_EQ(world.killpointMultiplierOwnUnits, 2);
    EXPECT_TRUE(world.get_isEndGameOlympus());
    EXPECT_FALSE(world.isGameWorldCompatibleToAppVersion());
    // The data names no such address, so it is built from the world that the fixture entered. The
    // support address gets the fixture's market at its end.
    EXPECT_EQ(world.get_staticMapDataUrl(), "https://de1.example/data/");
    EXPECT_EQ(world.get_supportUrl(), "https://help.example/login/to/game/korva/market/de");
}

TEST_F(WorldModelsTest, ReadSwitchesAsTheyAreMeant) {
    FeatureModel features;
    features.initialize({});
    // Without any data one switch is on and the other off, so a missing flag doesn't simply mean
    // off.
    EXPECT_TRUE(features.isUnitBuildTimeReductionEnabled);
    EXPECT_FALSE(features.isInstantBuyEnabled);
    for (const char* off : {"0", "false", "\"0\"", "\"\""}) {
        features.initialize(JsonValue::parse(
            R"({"feature_flags":{"instant_buy":"0","unit_build_time_reduction_enabled":)" + std::string(off) + "}}"));
        EXPECT_FALSE(features.isUnitBuildTimeReductionEnabled) << off;
        // Here the text "0" means on, while the same text turns the other switch off. The two
        // flags must not be read by one rule.
        EXPECT_TRUE(features.isInstantBuyEnabled);
    }
}

TEST_F(WorldModelsTest, AnnounceAnUpdateUntilTheLogout) {
    struct Banner : Listener {
        void hear() { ++changes; }
        int changes = 0;
    } banner;
    auto& maintenance = get<MaintenanceModel>();
    maintenance.get_updateSignal().add(&banner, &Banner::hear);
    maintenance.initialize(JsonValue::parse(R"({"maintenance":{"id":1,"message":"Soon","timestamp":5}})"));
    EXPECT_EQ(maintenance.get_updateNotification()->message, "Soon");
    maintenance.initialize(JsonValue::object());
    maintenance.reset();
    EXPECT_EQ(maintenance.get_updateNotification(), nullptr);
    // Three calls came after the banner was added but only two were heard, so a call that changes
    // nothing stays silent.
    EXPECT_EQ(banner.changes, 2);
}

TEST_F(WorldModelsTest, BlockFeaturesForATime) {
    auto& blocks = get<FeatureBlockedModel>();
    // The first block holds for town 5 alone. The second names no town and has 0 as its end, which
    // makes it hold for all towns and without end.
    blocks.initialize(JsonValue::parse(R"({"feature_blocks":[
        {"id":1,"blocked_from":10,"blocked_until":20,"town_id":5,"feature_type":"instant_buy"},
        {"id":2,"blocked_from":30,"blocked_until":0,"feature_type":"instant_buy"}]})"));
    const auto isBlocked = [&](double seconds, int town) {
        // The blocks are given in seconds, but the model is asked in milliseconds.
        return blocks.isFeatureBlockedForTown(seconds * 1000, "instant_buy", town);
    };
    // Both ends lie outside the block: at 10 and at 20 the feature is free, and just after 10 it
    // is blocked.
    EXPECT_FALSE(isBlocked(10, 5));
    EXPECT_TRUE(isBlocked(10.001, 5));
    EXPECT_FALSE(isBlocked(15, 6));
    EXPECT_FALSE(isBlocked(20, 5));
    EXPECT_TRUE(isBlocked(1e9, 6));
    EXPECT_FALSE(blocks.isFeatureBlockedForTown(1e12, "trade", 6));
}

TEST(ProfilingService, WritesTheTimesBetweenEvents) {
    Loop loop;
    loop.drive(0);
    ProfilingService profiling;
    // Logged before the service is enabled, so it must leave no row.
    profiling.logProfilerEvent("start", "none");
    EXPECT_EQ(profiling.get_profilerEventsCsv(), "");
    profiling.isEnabled = true;
    // The rows carry the process time, which need not start at 0, so the expected times are
    // counted from here.
    const double start = loop.processTime();
    for (const auto& [pause, event] : {std::pair(0, "a"), std::pair(50, "b"), std::pair(250, "c")}) {
        loop.advance(pause);
        profiling.logProfilerEvent("start", event);
    }
    const auto line = [&](int at, const std::string& rest) {
        return std::to_string(int(start) + at) + ",start," + rest;
    };
    // The pauses 0, 50 and 250 put the events at 0, 50 and 300. A row ends with the time since the
    // row before, and line breaks stand only between rows.
    EXPECT_EQ(profiling.get_profilerEventsCsv(), line(0, "a,0\n") + line(50, "b,50\n") + line(300, "c,250"));
}

}  // namespace
}  // namespace korvadia
