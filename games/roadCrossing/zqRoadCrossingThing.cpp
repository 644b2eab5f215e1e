#include "zqRoadCrossingThing.h"

#include <QDebug>
#include <QFile>

#include <algorithm>

using Thing = zqRoadCrossingThing;

static constexpr float CarWidth = 0.14f;
static constexpr float HomeDistance = 0.42f; ///< a little less than three tiles

static constexpr Thing::Kind Kinds[] = {
    {"car", Thing::Killer, 0, 0.15f, '<'},
    {"car", Thing::Killer, 0, 0.15f, '>', true},
    {"truck", Thing::Killer, 0, 0.26f, 'T'},
    {"snake", Thing::Killer, 0, 0.3f, '~'},
    {"turtle", Thing::Carrier, 0.07f, 0.07f, 't'},
    {"turtle", Thing::Carrier, 0.07f, 0.22f, '2'},
    {"turtle", Thing::Carrier, 0.07f, 0.37f, '3'},
    {"smallLog", Thing::Carrier, 0.07f, 0.37f, 'S'},
    {"midLog", Thing::Carrier, 0.07f, 0.52f, 'M'},
    {"bigLog", Thing::Carrier, 0.07f, 0.82f, 'B'},
    {"alligator", Thing::Carrier, 0.07f, 0.52f, 'A'},
    {"home", Thing::Home, 0.08f, 0.18f, 'H'},
};
static constexpr Thing::Kind FullHomeKind{"homeWithFrog", Thing::FullHome, 0.08f, 0.18f, 'F'};

zqRoadCrossingThing::zqRoadCrossingThing(const Kind& kind, int column, int row, float speed)
    : kind(&kind)
    , x(kind.role == Home ? FirstPlace + HomeDistance * float(column) / 3 : placeOf(column))
    , row(row)
    , speed(speed)
{
}

void zqRoadCrossingThing::move(float way)
{
    constexpr float End = 1;
    x += way;
    if (x > End)
        x -= LoopLength;
    else if (x < End - LoopLength)
        x += LoopLength;
}

bool zqRoadCrossingThing::touches(float left, float right) const
{
    const auto touchesAt = [&](float place) {
        return place + kind->left <= right && place + kind->right >= left;
    };
    return touchesAt(x) || touchesAt(x - LoopLength);
}

void zqRoadCrossingThing::letFrogIn()
{
    kind = &FullHomeKind;
}

void zqRoadCrossingThing::draw(
    zqRendererOpenlase* renderer, const std::vector<zqVectorImage>& levels, int level, float atX) const
{
    if (level >= int(levels.size()))
        return;
    const auto paint = [this](unsigned color, const zqVec2&) {
        return color > 0 && color <= colors.size() ? colors[color - 1] : color;
    };
    const float y = placeOf(row);
    const zqPose pose = kind->isMirrored ? zqPose{{atX + CarWidth, y}, 0, {-1, 1}} : zqPose{{atX, y}};
    levels[size_t(level)].draw(renderer, pose, paint);
}

/// A lane: its signs, one a tile, and its speed.
static bool readLane(const QByteArray& line, int row, std::vector<Thing>& things)
{
    const QList<QByteArray> words = line.simplified().split(' ');
    bool isNumber = false;
    const float speed = words.value(1).toFloat(&isNumber);
    for (int column = 0; column < words[0].size(); ++column) {
        const auto* kind = std::find_if(std::begin(Kinds), std::end(Kinds),
            [sign = words[0][column]](const Thing::Kind& kind) { return kind.sign == sign; });
        if (kind != std::end(Kinds))
            things.emplace_back(*kind, column, row, speed);
    }
    return isNumber;
}

std::vector<std::vector<Thing>> readRoadCrossingLevels(const QString& path)
{
    std::vector<std::vector<Thing>> levels;
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        qWarning() << "Can't open lanes" << path;
    int row = -1;
    while (!file.atEnd()) {
        const QByteArray line = file.readLine().trimmed();
        if (line.isEmpty() || line.startsWith('#'))
            continue;
        if (row < 0) {
            levels.emplace_back();
            row = Thing::HomesRow;
        }
        if (!readLane(line, row, levels.back()))
            qWarning() << "Wrong lane:" << path << line;
        --row;
    }
    return levels;
}
