#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "device/Fixture.h"

namespace korvadia {

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

const File NOTE{File::Storage, "deep/down/note (1)-2.txt"};

// printf 'Spartans' | gzip
const std::string PACKED("\x1f\x8b\x08\0\0\0\0\0\0\x03\x0b.H,*I\xcc+\x06\0Dd\x63\x8d\x08\0\0\0", 28);

struct FilesTest : testing::Test, Listener {
    test::Machine machine;
    DesktopFiles& files = machine.files;
    int failures = 0;
    std::string got;

    void onOpened(FileBytes& bytes) { got = bytes.view(); }
    void onFailed() { ++failures; }
};

}  // namespace

TEST_F(FilesTest, AWriteMakesFoldersAndReplacesTheWholeFile) {
    files.write(NOTE, "a long first text");
    files.write(NOTE, "short");
    EXPECT_EQ(files.read(NOTE), "short");
    EXPECT_THAT(files.list({}), ElementsAre(File{File::Storage, "deep"}));
    EXPECT_THAT(files.list({File::Storage, "deep/down"}), ElementsAre(NOTE));
}

TEST_F(FilesTest, OpenedBytesOutliveTheirFile) {
    files.write(NOTE, "Marathon");
    const FileBytes all = files.open(NOTE);
    const FileBytes middle = all.part(all.view().substr(1, 3));
    files.write(NOTE, PACKED);
    EXPECT_EQ(all.view(), "Marathon");
    EXPECT_EQ(middle.view(), "ara");
    EXPECT_EQ(files.open(NOTE).view(), "Spartans");
    files.write(NOTE, "");
    EXPECT_EQ(files.open(NOTE).view(), "");
    files.remove(NOTE);
    EXPECT_EQ(all.view(), "Marathon");
    EXPECT_THROW(files.open(NOTE), FileError);
}

TEST_F(FilesTest, AnUnfinishedOrFailedWriteKeepsTheOldFile) {
    files.write(NOTE, "old");
    {
        const auto writer = files.writer(NOTE);
        writer->append("half of the n");
        EXPECT_EQ(files.read(NOTE), "old");
    }
    EXPECT_EQ(files.read(NOTE), "old");
    EXPECT_THROW(files.write({File::Storage, "deep/down"}, "a folder is in the way"), FileError);
    EXPECT_EQ(files.read(NOTE), "old");
    EXPECT_TRUE(std::filesystem::is_empty(machine.folder.path + "/storage/.unfinished"));
}

TEST_F(FilesTest, NoPathLeadsOutAndTheApplicationIsReadOnly) {
    std::ofstream(machine.folder.path + "/secret") << "secret";
    for (const char* path : {"../secret", "a/../../secret", "..", "a/.."}) {
        EXPECT_THROW(files.read({File::Storage, path}), FileError) << path;
        EXPECT_THROW(files.write({File::Storage, path}, "x"), FileError) << path;
        EXPECT_THROW(files.remove({File::Storage, path}), FileError) << path;
    }
    EXPECT_THROW(files.write({File::Application, "x"}, "x"), FileError);
    EXPECT_THROW(files.remove({File::Application, "x"}), FileError);
}

TEST_F(FilesTest, UnpacksGzipByContentOnly) {
    files.write(NOTE, PACKED);
    EXPECT_EQ(files.read(NOTE), "Spartans");
    EXPECT_EQ(files.readRaw(NOTE), PACKED);
    files.write(NOTE, PACKED.substr(0, 17));
    EXPECT_EQ(files.read(NOTE), PACKED.substr(0, 17));
    files.write(NOTE, PACKED.substr(0, 22));
    EXPECT_THROW(files.read(NOTE), FileError);
}

TEST_F(FilesTest, ErrorsNameTheFileButNotTheMachinesFolders) {
    try {
        files.read(NOTE);
        FAIL();
    } catch (const FileError& error) {
        EXPECT_THAT(error.what(), HasSubstr("storage:/deep/down/note (1)-2.txt"));
        EXPECT_THAT(error.what(), Not(HasSubstr(machine.folder.path)));
    }
}

TEST_F(FilesTest, ABackgroundReadReportsOnceInALaterTurn) {
    files.write(NOTE, PACKED);
    files.openLater(NOTE, {this, &FilesTest::onOpened}, {this, &FilesTest::onFailed});
    EXPECT_EQ(got, "");
    machine.loop.settle();
    EXPECT_EQ(got, "Spartans");
    EXPECT_EQ(failures, 0);

    got.clear();
    files.openLater({File::Storage, "missing"}, {this, &FilesTest::onOpened}, {this, &FilesTest::onFailed});
    EXPECT_EQ(failures, 0);
    machine.loop.settle();
    EXPECT_EQ(got, "");
    EXPECT_EQ(failures, 1);
}

TEST_F(FilesTest, RemovesFoldersWithTheirContent) {
    files.write(NOTE, "x");
    files.remove({File::Storage, "deep"});
    EXPECT_FALSE(files.exists({File::Storage, "deep"}));
    EXPECT_NO_THROW(files.remove({File::Storage, "deep"}));
}

}  // namespace korvadia
