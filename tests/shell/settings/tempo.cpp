#include "SettingsTest.h"
#include "zqManualBpm.h"
#include "zqManualBpmBeat.h"
#include "zqMusicManager.h"

struct Tempo : zqBpmSetup
{
    Tempo()
        : zqBpmSetup(nullptr)
    {
        set_isManualBpm(true);
    }
    qint64 now() const override { return ms; }
    void tapAt(qint64 time)
    {
        ms = time;
        tap();
        updateBpmValue();
    }

    qint64 ms = 0;
};

TEST_F(SettingsTest, TakeTheTempoFromTaps)
{
    const struct
    {
        std::vector<qint64> taps;
        float bpm;
    } cases[] = {
        {{0}, 120},
        {{0, 480}, 125},
        {{0, 500, 1000}, 120},
        {{0, 400, 1000}, 120},
        {{70, 70}, 120}, // no time between
        {{70, 84}, 120}, // a double click
        {{0, 500, 514, 1000}, 120},
        {{0, 160, 320}, 300},
        {{0, 300, 9000}, 200}, // the first tap after a pause
        {{0, 300, 9000, 9600}, 100},
    };
    for (const auto& c : cases) {
        Tempo tempo;
        for (const qint64 time : c.taps)
            tempo.tapAt(time);
        EXPECT_FLOAT_EQ(tempo.get_bpm(), c.bpm);
        EXPECT_FLOAT_EQ(core->musicManager()->manualBpm()->bpm(), c.bpm);
        EXPECT_TRUE(tempo.get_isTapBpm());
        EXPECT_EQ(tempo.get_manualBpm(), 120);

        tempo.ms += 5001;
        tempo.updateBpmValue();
        EXPECT_FALSE(tempo.get_isTapBpm());
        EXPECT_FLOAT_EQ(tempo.get_bpm(), c.bpm) << "the tempo stays";
    }
}

TEST_F(SettingsTest, LetATypedTempoEndTheTaps)
{
    Tempo tempo;
    tempo.tapAt(0);
    tempo.tapAt(300);
    tempo.set_manualBpm(120); // as before the taps
    tempo.updateBpmValue();
    EXPECT_EQ(tempo.get_bpm(), 120);
    EXPECT_FALSE(tempo.get_isTapBpm());
}

TEST_F(SettingsTest, StepTheBeatDisplayWithTheClockInForce)
{
    Tempo tempo;
    zqManualBpmBeat* clock = core->musicManager()->manualBpmBeat();
    for (const int quarter : {1, 2, 3, 0, 1}) {
        emit clock->beatDetected();
        EXPECT_EQ(tempo.get_cycle(), quarter);
    }
    tempo.resync();
    EXPECT_EQ(tempo.get_cycle(), 0);

    tempo.set_isManualBpm(false);
    emit clock->beatDetected();
    EXPECT_EQ(tempo.get_cycle(), 0);
    EXPECT_FALSE(core->musicManager()->manualBpm()->isEnabled());
}
