/*
 * Declares four separate forms for getting into the game. Each takes its data in the constructor,
 * builds its controls in initialize and reports the player's choice as a bubbling event, so an
 * owner listens to the events and needs no access to the controls.
 */
#pragma once

#include <string>
#include <vector>

#include "controls/LayoutGroup.h"
#include "models/account/World.h"

namespace korvadia {

class Button;
class FormStageText;

// The first choice: play at once, or log in.
class StartForm : public LayoutGroup {
public:
    static constexpr EventId<> PLAY{"StartForm.play"};
    static constexpr EventId<> LOGIN{"StartForm.login"};

    explicit StartForm(bool hasGuest);

protected:
    void initialize() override;

private:
    void play() { bubble(PLAY); }
    void login() { bubble(LOGIN); }

    bool _hasGuest;
};

// Asks for name and password and lets them be sent only when neither is empty.
class LoginForm : public LayoutGroup {
public:
    // The player's name and password.
    static constexpr EventId<const std::string&, const std::string&> SUBMIT{"LoginForm.submit"};

    explicit LoginForm(std::string playerName);

protected:
    void initialize() override;

private:
    FormStageText* addField(const char* icon, const std::string& prompt);
    void enterPassword();
    void submit();
    void refreshButton();

    // Only the text that the name field starts with. What the player types stays in the field.
    std::string _playerName;
    FormStageText* _name = nullptr;
    FormStageText* _password = nullptr;
    // Null until initialize has made both fields, which refreshButton relies on.
    Button* _button = nullptr;
};

// The worlds that the player can enter: his own first.
class WorldListForm : public LayoutGroup {
public:
    static constexpr EventId<Ref<World>> CHOOSE{"WorldListForm.choose"};

    explicit WorldListForm(std::vector<Ref<World>> worlds);

protected:
    void initialize() override;

private:
    // The list hands over its item as a general counted object, so it is cast back to the world
    // here.
    void onWorldTriggered(Ref<Counted> item) { bubble(CHOOSE, as<World>(item)); }

    std::vector<Ref<World>> _worlds;
};

class AccountDeletedForm : public LayoutGroup {
public:
    static constexpr EventId<> RESTORE{"AccountDeletedForm.restore"};

    explicit AccountDeletedForm(std::string playerName);

protected:
    void initialize() override;

private:
    void restore() { bubble(RESTORE); }
    std::string _playerName;
};

}  // namespace korvadia
