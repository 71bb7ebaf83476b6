#pragma once

#include <vector>

#include "core/Loop.h"

using CURLM = void;

namespace korvadia {

// Something outside the process that the loop waits for.
class Awaited {
public:
    virtual ~Awaited() = default;
    // Takes what has come and posts it to the loop. True: there was something.
    virtual bool take() = 0;
    virtual int descriptor() const { return -1; }   // becomes readable when there is something
    virtual double patience() const { return -1; }  // ms until it has to be asked again; -1: the descriptor tells
};

// What the loop sleeps in on a desktop: it wakes for servers, the window and whatever else is awaited.
class Sleeper : public Loop::Sleeper {
public:
    explicit Sleeper(Loop& loop);
    ~Sleeper() override;
    Sleeper(const Sleeper&) = delete;

    void sleep(double milliseconds) override;
    void wake() override;

    void add(Awaited* awaited);
    void remove(Awaited* awaited);
    CURLM* transfers() const { return _transfers; }

private:
    bool take();

    Loop& _loop;
    CURLM* _transfers;
    std::vector<Awaited*> _awaited;
};

}  // namespace korvadia
