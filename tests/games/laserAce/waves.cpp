#include "zqLaserAceWaves.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <regex>

static std::string expand(const QString& script, int cycle = 0)
{
    return zqLaserAceWaves::expand(script.split(' '), cycle);
}

TEST(LaserAceWaves, ExpandsEachWaveIntoSigns)
{
    struct Case
    {
        const char* wave;
        int cycle;
        const char* signs; ///< without the pause of 14 that ends a wave
    };
    const std::string pause(14, 'w');
    for (const Case& wave : std::initializer_list<Case>{
             {"3@g1", 0, "oww?oww?oww?"},
             {"2@g1+2@g2", 0, "opop"},
             {"4@y1+m1", 0, "aeaww?aww?aww?"},
             {"bg+y@y1", 0, "ra"},
             {"2@g2+mg", 0, "pww?pww?"},
             {"1@r4+12@y3", 0, "kc"},
             {"2@g1+2@g2", 1, "opopop"},
             {"2@m3", 5, "(gww?){5}"},
             {"2@r1+2@m3", 1, "hghg"},
         })
        EXPECT_TRUE(std::regex_match(expand(wave.wave, wave.cycle), std::regex(wave.signs + pause))) << wave.wave;
    EXPECT_EQ(expand("rr"), "v");
    EXPECT_TRUE(std::regex_match(expand("2@y1x3+3@g1"), std::regex("aoaow{14}aoaww?w{14}aww?aww?w{14}")))
        << "the second group runs on through the repeats";
    EXPECT_EQ(expand("2@y1x0"), "");
}

TEST(LaserAceWaves, EndsEachLevelWithTheCarrier)
{
    const std::vector<QStringList> scripts = zqLaserAceWaves::readScripts(":/laserAce/waves.txt");
    const std::vector<std::pair<int, int>> lengths{
        {748, 846}, {836, 961}, {778, 918}, {733, 932}, {864, 1021}, {861, 989}, {962, 1121}};
    ASSERT_EQ(scripts.size(), lengths.size());
    for (size_t i = 0; i < scripts.size(); ++i) {
        const std::string signs = zqLaserAceWaves::expand(scripts[i], 0);
        EXPECT_GE(int(signs.size()), lengths[i].first) << "level " << i + 1;
        EXPECT_LE(int(signs.size()), lengths[i].second) << "level " << i + 1;
        EXPECT_EQ(std::count(signs.begin(), signs.end(), zqLaserAceWaves::Lander), 1) << "level " << i + 1;
    }
}
