/*
 * Checks how logins are kept between two starts of the game: one for the automatic login, one for
 * the guest. The store is held in memory and can be broken on purpose, and a test can change its
 * text directly. Asking for the guest's login may also move it from the old file into the store,
 * so in these tests a mere read can have an effect. The two password hashes, 0ld and n3w, tell
 * which of the sources an answer came from.
 */
#include "core/Amf3.h"
#include "core/JsonValue.h"
#include "core/Loop.h"
#include "device/Files.h"
#include "models/account/CredentialManagers.h"
#include "support/MemoryStore.h"
#include "support/PlayerFiles.h"

#include <gmock/gmock.h>

namespace korvadia {
namespace {

class StoredCredentials : public testing::Test {
protected:
    // Used both as the content of the old file, written as AMF3, and as the pattern for new
    // credentials.
    static constexpr const char* OLD = R"({"marketId":"de","worldId":"de1","playerId":7,"playerName":"Guest",
        "passwordHash":"0ld"})";

    // The world and the hash are replaced. An empty world makes the credentials incomplete.
    static Credentials credentials(const char* worldId) {
        auto parsed = Credentials::parse(JsonValue::parse(OLD));
        parsed->worldId = worldId;
        parsed->passwordHash = "n3w";
        return *parsed;
    }
    // the file in which earlier versions kept the guest's login
    const File oldFile{File::Storage, std::string(DirectPlayCredentialManager::DIRECTPLAY_CREDENTIALS_DATA_PATH)};
    bool hasOldFile() { return Files::current().exists(oldFile); }
    std::string guestsHash() {
        const auto guest = guests.get_storedCredentials();
        return guest ? guest->passwordHash : "none";
    }

    // The managers are declared last, so the loop, the store and the files exist before them and
    // outlive them.
    Loop loop;
    MemoryStore store;
    PlayerFiles files;
    AutoLoginCredentialManager autoLogin;
    DirectPlayCredentialManager guests;
};

TEST_F(StoredCredentials, AreCompleteAndReadAnewEachTime) {
    autoLogin.storeCredentials(credentials("de1"));
    // Without a world this must not replace the complete login stored just before.
    autoLogin.storeCredentials(credentials(""));
    // Changes only the object that was returned. The next read must still give de1, as it is
    // parsed from the store again.
    autoLogin.get_storedCredentials()->worldId.clear();
    EXPECT_EQ(autoLogin.get_storedCredentials()->worldId, "de1");
    EXPECT_EQ(autoLogin.get_storedCredentials()->playerId, 7);
    store.items["autologin"] = R"({"marketId":"de","worldId":"de1","playerName":"A","passwordHash":"b"})";
    EXPECT_TRUE(autoLogin.get_hasValidStoredCredentials()) << "the id is not needed";
    store.items["autologin"] = "{broken";
    EXPECT_FALSE(autoLogin.get_hasValidStoredCredentials());
    autoLogin.clearStoredCredentials();
    EXPECT_EQ(autoLogin.get_storedCredentials(), nullptr);
}

TEST_F(StoredCredentials, AGuestMovesOutOfTheOldFile) {
    Files::current().write(oldFile, writeAmf3(JsonValue::parse(OLD)));
    // The guest can't be moved now. Deleting the file at this point would lose the account for
    // good.
    store.isBroken = true;
    EXPECT_EQ(guestsHash(), "none");
    EXPECT_TRUE(hasOldFile()) << "the old file stays until the store has the guest";
    store.isBroken = false;
    EXPECT_EQ(guestsHash(), "0ld");
    EXPECT_FALSE(hasOldFile()) << "the old file contains the guest's hash unencrypted";
    guests.clearStoredCredentials();
    // Puts the file back after the guest was cleared. It must not bring the guest back.
    Files::current().write(oldFile, writeAmf3(JsonValue::parse(OLD)));
    EXPECT_EQ(guestsHash(), "none") << "the old file is read only once";
}

TEST_F(StoredCredentials, ALaterGuestStays) {
    Files::current().write(oldFile, writeAmf3(JsonValue::parse(OLD)));
    // Stored before the old file was ever read, so the newer guest has to win over it.
    guests.storeCredentials(credentials("de1"));
    EXPECT_EQ(guestsHash(), "n3w");
    EXPECT_TRUE(hasOldFile()) << "the only way back into the earlier account";
}

TEST_F(StoredCredentials, AnUnreadableOldFileIsNoGuest) {
    Files::current().write(oldFile, "\x0a\x0b");
    EXPECT_EQ(guestsHash(), "none");
    EXPECT_TRUE(hasOldFile());
    // The damaged file must not stand in the way of a new guest either.
    guests.storeCredentials(credentials("de1"));
    EXPECT_EQ(guestsHash(), "n3w");
}

}  // namespace
}  // namespace korvadia
