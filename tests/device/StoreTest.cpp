/*
 * Checks what an EncryptedStore keeps, hides and rescues, and how the plain ObjectStore differs
 * from it. open() makes a new store over the same files, so a value found by a later one has come
 * from the disk, as after a restart. The key lies in a file beside the sealed data or with a
 * KeyKeeper, whose part Keeper plays with switches for its failures. Data that can no longer be
 * read moves to numbered files under store/lost, where the tests compare it byte by byte.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "device/EncryptedStore.h"
#include "device/Fixture.h"
#include "device/ObjectStore.h"

namespace korvadia {

using testing::HasSubstr;
using testing::Not;
using testing::Optional;

namespace {

// An empty result from find() means that there is no key, while an exception means that nobody can
// tell. isReachable blocks both directions and takesNew only the keeping; asked also counts the
// attempts that fail.
struct Keeper : KeyKeeper {
    std::optional<SealKey> kept;
    bool isReachable = true, takesNew = true;
    int asked = 0;

    std::optional<SealKey> find(bool) override {
        ++asked;
        if (!isReachable) throw StoreError("locked");
        return kept;
    }
    void keep(const SealKey& key) override {
        if (!isReachable || !takesNew) throw StoreError("locked");
        kept = key;
    }
};

struct StoreTest : testing::Test {
    test::Machine machine;
    // Refers into machine, which therefore has to be declared first.
    DesktopFiles& files = machine.files;
    Keeper keeper;
    const File store{File::Storage, "store/secrets"};
    const File key{File::Storage, "store/key"};

    EncryptedStore open() { return EncryptedStore(files); }
    EncryptedStore openWithKeeper() { return EncryptedStore(files, &keeper); }
};

}  // namespace

TEST_F(StoreTest, KeepsTextsOverARestartAndTellsNothingToOthers) {
    // The explicit length carries the text past the zero in its middle. The 18 bytes are 5 for the
    // first word, 1 zero, 11 for the rest and the literal's closing zero.
    const std::string value("h\xC3\xA4sh\0with a zero", 18);
    open().set("autologin", value);
    open().set("settings_key12", "");
    open().set("LOGIN", "LOGIN");
    open().remove("LOGIN");
    open().remove("never there");
    EXPECT_THAT(open().get("autologin"), Optional(value));
    // An empty text is a value of its own and must not be confused with a missing one.
    EXPECT_THAT(open().get("settings_key12"), Optional(std::string()));
    EXPECT_EQ(open().get("LOGIN"), std::nullopt);

    EXPECT_THAT(files.readRaw(store), Not(HasSubstr("autologin")));
    const auto rights = std::filesystem::status(files.path(key)).permissions();
    // Only the owner may read or write the key, since whoever has it can open the sealed file.
    EXPECT_EQ(rights, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    open().reset();
    EXPECT_EQ(open().get("autologin"), std::nullopt);
}

TEST_F(StoreTest, WhatIsThereAlreadyIsNotWrittenAgain) {
    open().set("LOGIN", "LOGIN");
    const std::string sealed = files.readRaw(store);  // each write seals it differently
    open().set("LOGIN", "LOGIN");
    EXPECT_EQ(files.readRaw(store), sealed);
}

TEST_F(StoreTest, AFailedWriteKeepsTheOldValue) {
    EncryptedStore secure = open();
    secure.set("autologin", "old");
    const std::string unfinished = machine.folder.path + "/storage/.unfinished";
    // The write of "x" succeeds without this folder, so removing it is not enough to make writing
    // fail. A plain file in its place does that.
    std::filesystem::remove_all(unfinished);
    files.write({File::Storage, "x"}, "");
    std::filesystem::remove_all(unfinished);
    std::ofstream(unfinished) << "no folder";
    EXPECT_THROW(secure.set("autologin", "new"), StoreError);
    EXPECT_THROW(secure.remove("autologin"), StoreError);
    EXPECT_THROW(secure.reset(), StoreError);
    // This is the same object that failed to write, so its values in memory must not have run
    // ahead of the file either.
    EXPECT_THAT(secure.get("autologin"), Optional(std::string("old")));
}

TEST_F(StoreTest, ADamagedFileIsAnErrorAndIsKeptWhenANewOneBegins) {
    open().set("autologin", "old");
    const std::string whole = files.readRaw(store);
    int lost = 0;
    // Four places, each with one flipped bit and with the file cut off there, make eight damaged
    // files. Cutting at 0 gives an empty file, which counts as damaged too.
    for (const std::size_t at : {std::size_t{0}, std::size_t{10}, whole.size() / 2, whole.size() - 1}) {
        std::string damaged = whole;
        damaged[at] ^= 1;
        for (const auto& bytes : {damaged, whole.substr(0, at)}) {
            files.write(store, bytes);
            // Reading and removing report the damage and leave the file as it is. Only set()
            // begins a new store, and it first moves the damaged file to the next number under
            // store/lost.
            EXPECT_THROW(open().get("autologin"), StoreError);
            EXPECT_THROW(open().remove("autologin"), StoreError);
            EXPECT_EQ(files.readRaw(store), bytes);
            open().set("other", "new");
            EXPECT_EQ(open().get("autologin"), std::nullopt);
            EXPECT_THAT(open().get("other"), Optional(std::string("new")));
            EXPECT_EQ(files.readRaw({File::Storage, "store/lost/" + std::to_string(++lost)}), bytes);
        }
    }
}

TEST_F(StoreTest, ADamagedKeyIsADamagedStore) {
    open().set("autologin", "old");
    const std::string sealed = files.readRaw(store);
    // With a key of the wrong length the sealed file cannot be opened, although it is whole
    // itself. set() then puts both aside, the store as 1 and the key as 2.
    files.write(key, "short");
    EXPECT_THROW(open().get("autologin"), DamagedStoreError);
    open().set("autologin", "new");
    EXPECT_THAT(open().get("autologin"), Optional(std::string("new")));
    EXPECT_EQ(files.readRaw({File::Storage, "store/lost/1"}), sealed);
    EXPECT_EQ(files.readRaw({File::Storage, "store/lost/2"}), "short");

    // Without a sealed file a useless key costs nothing, so the first set() simply succeeds.
    files.remove(store);
    files.write(key, "");
    open().set("autologin", "first");
    EXPECT_THAT(open().get("autologin"), Optional(std::string("first")));
}

TEST_F(StoreTest, TheKeyLiesWithTheKeeperWhereThereIsOne) {
    openWithKeeper().set("autologin", "secret");
    EXPECT_TRUE(keeper.kept);
    EXPECT_FALSE(files.exists(key));

    keeper.isReachable = false;
    EncryptedStore closed = openWithKeeper();
    EXPECT_THROW(closed.get("autologin"), StoreError);
    keeper.isReachable = true;
    EXPECT_THROW(closed.set("autologin", "other"), StoreError);  // the player is asked once at each start
    // A new store asks the keeper again and finds the old value, so the refused set() has changed
    // nothing.
    EXPECT_THAT(openWithKeeper().get("autologin"), Optional(std::string("secret")));

    const std::string sealed = files.readRaw(store);
    // The keeper has lost the key and takes no new one. The sealed file must stay in place until a
    // new key is kept, or a failed attempt would already have put it aside.
    keeper.kept = std::nullopt;
    keeper.takesNew = false;
    EXPECT_THROW(openWithKeeper().set("autologin", "new"), StoreError);
    EXPECT_EQ(files.readRaw(store), sealed);
    keeper.takesNew = true;
    openWithKeeper().set("autologin", "new");
    EXPECT_THAT(openWithKeeper().get("autologin"), Optional(std::string("new")));
    // The number is 1, so the failed attempt before had moved nothing.
    EXPECT_EQ(files.readRaw({File::Storage, "store/lost/1"}), sealed);
}

TEST_F(StoreTest, TheKeyLiesInAFileWhenTheKeeperCannotBeAskedAtTheStart) {
    keeper.isReachable = false;
    EncryptedStore secure = openWithKeeper();
    const std::string unfinished = machine.folder.path + "/storage/.unfinished";
    // Nothing has been written yet, so the test has to create the storage folder before it can
    // block writing there.
    std::filesystem::create_directories(machine.folder.path + "/storage");
    std::ofstream(unfinished) << "no folder";
    // Neither the keeper nor the disk takes the key, so each attempt fails. The keeper is still
    // asked only once, as the store remembers that it could not be reached.
    for (int use = 0; use < 3; ++use) EXPECT_THROW(secure.set("autologin", "secret"), StoreError);
    EXPECT_EQ(keeper.asked, 1);
    std::filesystem::remove(unfinished);
    secure.set("autologin", "secret");
    EXPECT_TRUE(files.exists(key));
    keeper.isReachable = true;
    // The keeper can be reached again but holds no key. The value is found all the same, so the
    // key in the file still counts.
    EXPECT_THAT(openWithKeeper().get("autologin"), Optional(std::string("secret")));
}

TEST_F(StoreTest, SmallObjectsAreWrittenAtOnceAndADamagedOneIsEmpty) {
    ObjectStore(files).set("locale", "market", "de");
    EXPECT_THAT(ObjectStore(files).get("locale", "market"), Optional(std::string("de")));
    // Broken JSON counts as no value here, where the encrypted store would throw, and the next
    // set() replaces it without keeping a copy.
    files.write({File::Storage, "objects/locale.json"}, "{\"market\":");
    EXPECT_EQ(ObjectStore(files).get("locale", "market"), std::nullopt);
    ObjectStore(files).set("locale", "market", "gr");
    EXPECT_THAT(ObjectStore(files).get("locale", "market"), Optional(std::string("gr")));
    ObjectStore(files).clear("locale");
    EXPECT_EQ(ObjectStore(files).get("locale", "market"), std::nullopt);
}

}  // namespace korvadia
