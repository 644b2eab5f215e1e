#include "HeardMusic.h"
#include "beamIcon.h"
#include "zqFilter.h"
#include "zqFilterFactory.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqVec2.h"

#include <QCoreApplication>
#include <QDir>
#include <QSaveFile>

#include <algorithm>
#include <numeric>

static constexpr int PointsPerBlock = 500; ///< a sound block lasts 500 points
static constexpr int FramesPerBlock = 2;
static constexpr int PointsPerFrame = PointsPerBlock / FramesPerBlock;
static constexpr float SecondsBefore = 6; ///< until the tempo is known
static constexpr float Seconds = 5;

/// What every effect is shown by: a blue circle in a white square, one round of the beam.
static zqVertexFrame makeFigure()
{
    constexpr float Edge = 0.75f;
    constexpr float Radius = 0.45f;
    constexpr int EdgePoints = 38;
    constexpr int CirclePoints = 74;
    const zqVertex corners[] = {{-Edge, -Edge}, {-Edge, Edge}, {Edge, Edge}, {Edge, -Edge}, {-Edge, -Edge}};
    zqVertexFrame figure;
    const auto travel = [&](float x, float y) {
        figure.insert(figure.end(), 6, {x, y});
    };
    travel(-Edge, -Edge);
    for (int side = 0; side < 4; ++side)
        for (int i = 0; i < EdgePoints; ++i) {
            const float t = float(i) / EdgePoints;
            const zqVertex& from = corners[side];
            const zqVertex& to = corners[side + 1];
            figure.emplace_back(from.x() + t * (to.x() - from.x()), from.y() + t * (to.y() - from.y()), 1, 1, 1);
        }
    figure.emplace_back(-Edge, -Edge, 1, 1, 1);
    travel(Radius, 0);
    for (int i = 0; i <= CirclePoints; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / CirclePoints;
        figure.emplace_back(Radius * std::cos(angle), Radius * std::sin(angle), 0.2f, 0.5f, 1);
    }
    figure.resize(PointsPerFrame, {Radius, 0});
    return figure;
}

/// What an eye sees from afar of a part of the picture, a square around a centre: the light of a few fields, in three
/// channels each.
static std::vector<float> glanceAt(const zqVertexFrame& frame, const zqVec2& center, float halfSide)
{
    constexpr int Fields = 16;
    std::vector<float> light(Fields * Fields * 3);
    const auto field = [=](float fromCenter) {
        return std::clamp(int((fromCenter / halfSide + 1) / 2 * Fields), 0, Fields - 1);
    };
    for (const zqVertex& point : frame) {
        float* seen = &light[size_t(3 * (field(point.y() - center.y) * Fields + field(point.x() - center.x)))];
        seen[0] += point.r();
        seen[1] += point.g();
        seen[2] += point.b();
    }
    return light;
}

/// The same of the lines alone, wherever they are and however large.
static std::vector<float> glanceAtShape(const zqVertexFrame& frame)
{
    zqVec2 low(1, 1);
    zqVec2 high(-1, -1);
    for (const zqVertex& point : frame) {
        if (point.isBlank())
            continue;
        low = {std::min(low.x, point.x()), std::min(low.y, point.y())};
        high = {std::max(high.x, point.x()), std::max(high.y, point.y())};
    }
    const float side = std::max({high.x - low.x, high.y - low.y, 0.1f});
    return glanceAt(frame, (low + high) * 0.5f, side / 2 * 1.1f);
}

static float difference(const std::vector<float>& a, const std::vector<float>& b)
{
    return std::inner_product(
        a.begin(), a.end(), b.begin(), 0.0f, std::plus<>(), [](float x, float y) { return std::fabs(x - y); });
}

/// How well a frame shows what the effect does: it looks different from the figure, above all in its shape, and there
/// is much to see.
static float tellingOf(const zqVertexFrame& frame, const zqVertexFrame& figure)
{
    const std::vector<float> picture = glanceAt(frame, {}, 1);
    const std::vector<float> plain = glanceAt(figure, {}, 1);
    const auto isLit = [](float light) {
        return light > 0;
    };
    const auto amount = float(std::count_if(picture.begin(), picture.end(), isLit))
        / float(std::count_if(plain.begin(), plain.end(), isLit));
    const float shapeChange = difference(glanceAtShape(frame), glanceAtShape(figure));
    return (shapeChange + 0.3f * difference(picture, plain)) * std::min(1.0f, amount);
}

static bool write(const QString& path, const QByteArray& text)
{
    QSaveFile file(path);
    return file.open(QIODevice::WriteOnly) && file.write(text) == text.size() && file.commit();
}

/// Draws the icon of every effect into a folder: the same figure, with the effect upon it while music plays.
int main(int argc, char** argv)
{
    QCoreApplication app(argc, argv);
    const QDir folder(app.arguments().value(1));
    zqRandomGenerator::instance()->seed(1); // the same effects give the same icons
    const zqVertexFrame figure = makeFigure();
    HeardMusic music;
    for (int block = 0; block < int(SecondsBefore * AudioBlock::BlocksPerSecond); ++block)
        music.next();

    const auto effects = zqFilterFactory::instance()->create(zqFilterFactory::instance()->allFilterNames());
    std::vector<zqVertexFrame> shown(effects.size(), figure);
    std::vector<float> telling(effects.size());
    for (int block = 0; block < int(Seconds * AudioBlock::BlocksPerSecond); ++block) {
        music.next();
        for (size_t i = 0; i < effects.size(); ++i)
            for (int k = 0; k < FramesPerBlock; ++k) {
                zqVertexFrame frame = figure;
                for (zqVertex& point : frame)
                    effects[i]->process(point);
                const float told = k == 0 ? tellingOf(frame, figure) : 0;
                if (told > telling[i]) {
                    telling[i] = told;
                    shown[i] = std::move(frame);
                }
            }
    }

    QByteArray list = "<RCC><qresource prefix=\"/image/effects\">\n";
    for (size_t i = 0; i < effects.size(); ++i) {
        const QString file = effects[i]->name() + ".svg";
        if (!write(folder.filePath(file), iconOf(shown[i], true)))
            return 1;
        list += "<file>" + file.toUtf8() + "</file>\n";
    }
    return write(folder.filePath("effects.qrc"), list + "</qresource></RCC>\n") ? 0 : 1;
}
