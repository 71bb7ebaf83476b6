#pragma once

#include <vector>

#include "core/Loop.h"

using CURLM = void;

namespace korvadia {

// Something outside the process that the loop waits for.
class Awaited {
public:
    virtual ~Awaited() = default;
    // Posts to the loop what has arrived. True: something had.
    virtual bool take() = 0;
    virtual int descriptor() const { return -1; }  // the file descriptor to wait for; -1: there is none
    // after so many ms `take` has to be called anyway; -1: the descriptor suffices
    virtual double patience() const { return -1; }
};

// The loop's sleeper on a desktop. It wakes for servers, for the window and for each Awaited.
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
