// What a round is for. To be played is what RoundGame does by itself; what a question of a test and an answer from the
// report do otherwise stands here.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "play/round.h"
#include "store/report.h"

class RoundPurpose {
public:
    virtual ~RoundPurpose() = default;
    static std::unique_ptr<RoundPurpose> now();

    // Which of the questions that were drawn comes first; -1: others are wanted.
    virtual int choose(int count, const std::function<std::string(int)>& stored) { return 0; }
    virtual void settle(RoundRules& rules) const {}
    virtual bool byChoices(bool wanted, bool canType) const { return wanted; }  // canType: either is possible
    virtual bool isPlay() const { return true; }                                // else it ends with one question
    virtual bool showsVerdicts() const { return true; }
    virtual bool offersWorkout() const { return true; }
    virtual void keep(const Answer& answer) const { AnswerReport::add(answer); }
    virtual void end() const {}
    virtual void count(int& finished, int& total) const {}  // for the header
    virtual std::string clock() const { return {}; }        // empty: the round's own
    virtual bool isNearlyOver() const { return false; }
};
