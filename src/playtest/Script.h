#pragma once

#include <iosfwd>
#include <string>

#include "playtest/Player.h"

namespace korvadia {

// Plays the game by commands, as a player would:
//     enter                 logs in as the world's player, or as a guest, and waits for the first view
//     open StorageScreen    by the name of its row, as its visit says;   screens   lists the names
//     wait 2.5              lets that many seconds of game time pass;   rest   until nothing moves
//     until "Log in"        until a text that he sees contains this, 30 seconds at most;   gone "Log in"   gone #name
//     tap "Log in"          the topmost touchable thing with this text; also: tap #name   tap 320,480 [X,Y]
//     tap said "The agora"  what settlers say, in the language of their world
//     link "Sparta"         within a text
//     twice "Log in"        as quickly as a double tap
//     follow                taps the one button of a pop-up, or what the guide shows, a minute later at most
//     hold 320,480   drag X,Y X,Y   throw X,Y X,Y   pinch X,Y 0.5   wheel 320,480 -3
//     type "Leonidas"       into the focused field, "\n" is a line break;   paste "text"
//     key return|tab|shift+tab|control+a …   back
//     resize 1920x1080   background   foreground   logout   town 1 (his second)
//     fault cut [ApiTown.setTownName]   for the next answer; a delay with its milliseconds, spoil and huge with a seed
//     fault none            takes back those that are still to come
//     try open X            goes on if that step fails
//     shot login.png        comes to rest, checks the picture and saves it, below the given folder
//     glimpse slide.png     saves the frame as it is;   check   only checks
//     texts   tree   say what is there;   calls   sounds   what was called and heard since the last time
// What can't be done throws: it says why and which texts were on show, and the picture is saved.
class Script {
public:
    Script(PracticeGame& game, std::ostream& out, std::string folder = ".")
        : player(game), _game(game), _out(out), _folder(std::move(folder)) {}

    void run(const std::string& line);  // empty ones and those that begin with "#" do nothing
    void runAll(const std::string& lines);
    void attempt(const std::string& step, const std::function<void()>& work);  // fails as a step does
    static std::string quoted(const std::string& text);

    struct VisibleText {
        std::string text;
        DisplayObject* view;
        Rect place;  // on the stage
    };
    std::vector<VisibleText> visibleTexts() const;  // the lowest first
    bool isShown(const std::string& part) const { return player.look().hasText(part); }
    std::string saveFrame(const std::string& name);  // gives its path

    Player player;

private:
    struct Words;
    void obey(const std::string& command, Words& words);
    void tryOut(Words& words);
    std::vector<Point> find(Words& words);
    std::string said(const std::string& english);
    void open(const std::string& name);
    void addFault(Words& words);
    std::string circumstances();
    void printTree(DisplayObject& view, int depth) const;

    PracticeGame& _game;
    std::ostream& _out;
    std::string _folder;
};

}  // namespace korvadia
