#include "zqLaserAceWaves.h"

#include "zqRandomGenerator.h"

#include <QDebug>
#include <QFile>

#include <algorithm>
#include <limits>

static constexpr int PauseAfterWave = 14; ///< signs
static constexpr int Unlimited = std::numeric_limits<int>::max();

namespace {
struct Type
{
    const char* name;
    char symbol;
    int most = 0; ///< a group grows with the cycles up to here; 0: not at all
};

/// So many of one type.
struct Group
{
    char symbol = zqLaserAceWaves::Nothing;
    int count = 0;
};
} // namespace

static constexpr Type Types[] = {
    {"y1", 'a', Unlimited},
    {"y2", 'b', Unlimited},
    {"y3", 'c', Unlimited},
    {"y4", 'd'},
    {"m1", 'e'},
    {"m2", 'f'},
    {"m3", 'g', 5},
    {"r1", 'h'},
    {"r2", 'i'},
    {"r3", 'j'},
    {"r4", 'k'},
    {"r5", 'l'},
    {"r6", 'm'},
    {"r7", 'n'},
    {"g1", 'o', Unlimited},
    {"g2", 'p', Unlimited},
    {"g3", 'q'},
    {"j1", 't', Unlimited},
    {"bg", zqLaserAceWaves::MiniBoss},
    {"sg", zqLaserAceWaves::SuperBoss},
    {"la", zqLaserAceWaves::Lander},
};

std::vector<QStringList> zqLaserAceWaves::readScripts(const QString& path)
{
    std::vector<QStringList> scripts;
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        qWarning() << "Can't open waves" << path;
    for (const QString& line : QString::fromUtf8(file.readAll()).split('\n')) {
        if (line.startsWith("level"))
            scripts.emplace_back();
        else if (!line.startsWith('#') && !scripts.empty())
            scripts.back() += line.split(' ', Qt::SkipEmptyParts);
    }
    return scripts;
}

static Group readGroup(const QString& text, int cycle)
{
    const QStringList parts = text.split('@');
    const QString& name = parts.value(1, parts[0]);
    const int count = parts.size() > 1 ? parts[0].toInt() : 1;
    const auto* type
        = std::find_if(std::begin(Types), std::end(Types), [&](const Type& type) { return name == type.name; });
    if (type == std::end(Types))
        return {zqLaserAceWaves::Nothing, count};
    return {type->symbol, type->most > 0 ? std::min(count + cycle, type->most) : count};
}

/// The second group is spread over the first planes of the main one, through all its repeats.
static std::string expandWave(const QString& wave, int cycle)
{
    const QStringList groups = wave.split('+');
    const QStringList repeated = groups[0].split('x');
    const int repeats = repeated.size() > 1 ? repeated[1].toInt() : 1;
    const Group main = readGroup(repeated[0], cycle);
    Group second = groups.size() > 1 ? readGroup(groups[1], cycle) : Group();

    std::string signs;
    for (int repeat = 0; repeat < repeats; ++repeat) {
        for (int i = 0; i < main.count; ++i) {
            signs += {main.symbol, second.symbol};
            if (second.symbol == zqLaserAceWaves::Nothing && zqRandomGenerator::instance()->generate(0, 1) == 1)
                signs += zqLaserAceWaves::Nothing;
            if (--second.count <= 0)
                second.symbol = zqLaserAceWaves::Nothing;
        }
        signs.append(PauseAfterWave, zqLaserAceWaves::Nothing);
    }
    return signs;
}

std::string zqLaserAceWaves::expand(const QStringList& script, int cycle)
{
    std::string signs;
    for (const QString& wave : script)
        signs += wave == "rr" ? std::string(1, Squadron) : expandWave(wave, cycle);
    return signs;
}
