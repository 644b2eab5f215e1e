#include "../support/Stage.h"
#include "zqTunerBasicVisualizer.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(Tuner, TellsFlatFromTunedFromSharpByColor)
{
    struct Case
    {
        double semitones;
        zqVertex color; ///< the only one besides white
    };
    constexpr double A = 440;
    for (const Case& sung : {Case{-0.25, {0, 0, 0, 0, 1}}, Case{0, {0, 0, 0, 1, 0}}, Case{0.25, {0, 0, 1, 0, 0}}}) {
        SCOPED_TRACE(sung.semitones);
        Stage stage;
        stage.show<zqTunerBasicVisualizer>();
        const double hz = A * std::exp2(sung.semitones / 12);
        stage.tone = [hz](double t) {
            const float wave = 0.3f * float(std::sin(2 * M_PI * std::fmod(hz * t, 1.0)));
            return zqVec2(wave, wave);
        };
        int colored = 0;
        for (const zqVertex& v : stage.play(2)) {
            if (v.r() == v.g() && v.g() == v.b())
                continue;
            ++colored;
            EXPECT_EQ(v.r() > 0, sung.color.r() > 0);
            EXPECT_EQ(v.g() > 0, sung.color.g() > 0);
            EXPECT_EQ(v.b() > 0, sung.color.b() > 0);
        }
        EXPECT_GT(colored, 50);
    }
}
