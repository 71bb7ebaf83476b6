#pragma once

#include <iosfwd>
#include <string>

#include "playtest/Player.h"

namespace korvadia {

// Plays the game by commands, as a player would:
//     enter                 logs in as the world's player, or as a guest, and waits for the first view
//     open StorageScreen    opens the screen with this name, as its row or visit says;   screens   lists the names
//     wait 2.5              lets that many seconds of game time pass;   rest   waits until nothing moves
//     until "Log in"        waits until a visible text contains this, at most 30 seconds;   gone "Log in"   gone #name
//     tap "Log in"          taps the topmost touchable thing with this text; also: tap #name   tap 320,480 [X,Y]
//     tap said "The agora"  taps what a settler has written: this text in the language of the world
//     link "Sparta"         taps this link within a text
//     twice "Log in"        taps twice, as quickly as a double tap
//     follow                taps the only button of a pop-up, or what the guide shows; waits for it, at most a minute
//     hold 320,480   drag X,Y X,Y   throw X,Y X,Y   pinch X,Y 0.5   wheel 320,480 -3
//     type "Leonidas"       types into the focused field, "\n" is a line break;   paste "text"
//     key return|tab|shift+tab|control+a …   back
//     resize 1920x1080   background   foreground   logout   town 1 (the player's second town)
//     fault cut [ApiTown.setTownName]   spoils the next answer; delay takes milliseconds, spoil and huge take a seed
//     fault repeat 50       the next answers tell all records again
//     fault withhold Takeover [ApiX.y]   from now on the news lack this kind of record, but in answers to that call
//     fault lean            from now on the answers leave out what is 0, false or empty
//     fault none            removes the faults that haven't happened yet
//     try open X            goes on if that step fails
//     shot login.png        waits for rest, checks the picture and saves it in the given folder
//     glimpse slide.png     saves the frame as it is;   check   checks the picture without saving it
//     texts   tree   print what is on the stage;   calls   sounds   print the calls and sounds since the last time
// A step that can't be done throws. The error says why and which texts were visible, and the picture is saved.
class Script {
public:
    Script(PracticeGame& game, std::ostream& out, std::string folder = ".")
        : player(game), _game(game), _out(out), _folder(std::move(folder)) {}

    void run(const std::string& line);  // an empty line and a line that begins with "#" do nothing
    void runAll(const std::string& lines);
    // if the work fails, reports that like a failed step
    void attempt(const std::string& step, const std::function<void()>& work);
    static std::string quoted(const std::string& text);

    struct VisibleText {
        std::string text;
        DisplayObject* view;
        Rect place;  // on the stage
    };
    std::vector<VisibleText> visibleTexts() const;  // from the lowest to the topmost
    bool isShown(const std::string& part) const { return player.look().hasText(part); }
    std::string saveFrame(const std::string& name);  // returns the picture's path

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
