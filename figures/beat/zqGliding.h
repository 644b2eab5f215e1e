#pragma once

#include "zqColorUtil.h"
#include "zqVantrelVisualizer.h"

#include <array>
#include <vector>

/// A field of a record and the family of steps that changes it. Numbers and colours glide while the step runs; a choice
/// (an int) changes at its end.
template <class Record> struct zqGlide
{
    zqGlide(float Record::*field, int family)
        : number(field)
        , family(family)
    {
    }
    zqGlide(unsigned Record::*field, int family)
        : color(field)
        , family(family)
    {
    }
    zqGlide(int Record::*field, int family)
        : choice(field)
        , family(family)
    {
    }

    float Record::*number = nullptr;
    unsigned Record::*color = nullptr;
    int Record::*choice = nullptr;
    int family;
};

/// The values of a beat-stepped figure: what holds now, and where the running steps lead. Steps write into `target`;
/// `shown` is on its way there; at a step's end its fields become the current ones.
/// With several records, each follows its own animation where that has triggers, else animation 0.
template <class Record, int Count = 1> class zqGliding : private zqStepFollower
{
public:
    zqGliding(zqVantrelVisualizer* figure, std::vector<zqGlide<Record>> glides)
        : zqStepFollower(figure)
        , m_glides(std::move(glides))
    {
    }

    /// For the start, and for what changes without a glide.
    void set(const Record& record, int i = 0) { m_now[i] = m_target[i] = record; }
    Record& now(int i = 0) { return m_now[i]; }
    const Record& now(int i = 0) const { return m_now[i]; }
    Record& target(int i = 0) { return m_target[i]; }
    const Record& target(int i = 0) const { return m_target[i]; }

    Record shown(int i = 0) const
    {
        Record shown = now(i);
        for (const zqGlide<Record>& glide : m_glides) {
            const float progress = progressOf(i, glide.family);
            if (glide.number)
                shown.*glide.number = zqColorUtil::lerpF(now(i).*glide.number, target(i).*glide.number, progress);
            else if (glide.color)
                shown.*glide.color = zqColorUtil::mix(now(i).*glide.color, target(i).*glide.color, progress);
        }
        return shown;
    }

private:
    void finishStep(int anim, int family) override
    {
        for (int i = 0; i < Count; ++i)
            for (const zqGlide<Record>& glide : m_glides)
                if (glide.family == family && animOf(i, family) == anim)
                    copy(glide, i);
    }
    void copy(const zqGlide<Record>& glide, int i)
    {
        if (glide.number)
            now(i).*glide.number = target(i).*glide.number;
        else if (glide.color)
            now(i).*glide.color = target(i).*glide.color;
        else
            now(i).*glide.choice = target(i).*glide.choice;
    }

    std::vector<zqGlide<Record>> m_glides;
    std::array<Record, Count> m_now{};
    std::array<Record, Count> m_target{};
};
