#pragma once

#include <array>
#include <tuple>

/// @file
/// Records carry a generator's parameters from its model to its visualizer: plain whole numbers, copied as a whole.
/// A record lists in `values()` what can glide to another value.

/// a + (b - a) * t, cut toward 0.
inline int adjusted(int from, int to, double t)
{
    return int(from + (to - from) * t);
}

/// A record on its way to another one. What it does not list keeps its value.
template <class Record> Record adjusted(const Record& from, const Record& to, double t)
{
    Record result = from;
    const auto glide = [&](auto&... value) {
        std::apply([&](const auto&... goal) { ((value = adjusted(value, goal, t)), ...); }, Record::values(to));
    };
    std::apply(glide, Record::values(result));
    return result;
}

/// The rows of the lists that say every how many beats something happens: 0 for never, then 1, 2, 4 and 8 beats. Most
/// generators have one of them.
template <class Record> std::array<int, 1> beatSteps(const Record& record)
{
    return {record.base.signChange};
}

/// What every generator has.
struct zqVABaseData
{
    enum AudioTreatment
    {
        NoTreatment,
        Log, ///< loud music stands out
        Exp ///< only the loudest shows
    };
    enum ColorLink
    {
        NoColorLink,
        ColorAudioSignal,
        ColorSameAsBpmLink
    };

    int echoNumber = 0; ///< copies beside the figure
    int echoOffset = 0; ///< percent of a turn between the copies
    int hue = -1; ///< 0 to 1530 round the colour wheel; -1 for white
    int hueMod = 0; ///< percent of the wheel that a line runs through
    int numberBand = 1; ///< pieces of a line in two colours
    int hueBand = 0; ///< percent of the wheel between those colours
    int audioLink = 0; ///< what the sound level scales; 0 for nothing
    int audioTreatment = NoTreatment;
    int bpmLink = 0; ///< what turns with the beat; 0 for nothing
    int colorLink = NoColorLink;
    int signChange = 0; ///< turns go the other way every 1, 2, 4 or 8 beats; 0 for never

    template <class Self> static auto values(Self& self)
    {
        return std::tie(
            self.echoNumber, self.echoOffset, self.hue, self.hueMod, self.numberBand, self.hueBand, self.bpmLink);
    }
};
