#include "effectPicture.h"

#include "zqFilterMath.h"
#include "zqMaths.h"
#include "zqVec2.h"

#include <algorithm>

namespace {

constexpr size_t FigurePoints = 250;
constexpr float Edge = 0.8f;
constexpr float Radius = 0.52f;
constexpr float EnoughArea = 0.85f; ///< share of the plain figure's
constexpr float SweepWorth = 0.4f; ///< beside a single moment that shows as much
constexpr float ClearlyDifferent = 0.25f; ///< mean distance of the points of two pictures, in place and colour
constexpr float HardlyBent = 0.07f; ///< mean distance from the straight figure

zqVec2 placeOf(const zqVertex& point)
{
    return {point.x(), point.y()};
}

float colorDistance(const zqVertex& a, const zqVertex& b)
{
    return std::hypot(
        clamp01(a.r()) - clamp01(b.r()), clamp01(a.g()) - clamp01(b.g()), clamp01(a.b()) - clamp01(b.b()));
}

zqVertexFrame makeFigure()
{
    constexpr int LineSteps = 26;
    constexpr int CircleSteps = 60;
    constexpr int TravelSteps = 7;
    zqVertexFrame figure;
    const auto run = [&](zqVertex from, float x, float y, int steps) {
        const zqVertex to(x, y, from.r(), from.g(), from.b());
        for (int i = 1; i <= steps; ++i)
            figure.push_back(zqFilterMath::vlerp(from, to, float(i) / float(steps)));
    };
    const auto travelTo = [&](float x, float y) {
        run({figure.back().x(), figure.back().y()}, x, y, TravelSteps);
    };
    const auto lineTo = [&](float x, float y) {
        if (figure.back().isBlank())
            figure.push_back({figure.back().x(), figure.back().y(), 0.25f, 0.6f, 1});
        run(figure.back(), x, y, LineSteps);
    };
    for (int i = 0; i <= CircleSteps; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / CircleSteps;
        figure.emplace_back(Radius * std::cos(angle), Radius * std::sin(angle), 1, 0.5f, 0.25f);
    }
    travelTo(0, Edge);
    lineTo(0, -Edge);
    travelTo(-Edge, 0);
    lineTo(Edge, 0);
    travelTo(-Edge, -Edge);
    lineTo(-Edge, Edge);
    lineTo(Edge, Edge);
    lineTo(Edge, -Edge);
    lineTo(-Edge, -Edge);
    travelTo(Radius, 0);
    figure.resize(FigurePoints, figure.back());
    return figure;
}

/// Over the lit points of the plain figure, by their index.
template <class Measure> float mean(Measure measure)
{
    float sum = 0;
    float count = 0;
    for (size_t i = 0; i < FigurePoints; ++i)
        if (!plainFigure()[i].isBlank()) {
            sum += measure(i);
            ++count;
        }
    return sum / count;
}

float placeDistance(const zqVertexFrame& a, const zqVertexFrame& b)
{
    return mean([&](size_t i) { return placeOf(a[i]).distance(placeOf(b[i])); });
}

float colorDistance(const zqVertexFrame& a, const zqVertexFrame& b)
{
    return mean([&](size_t i) { return colorDistance(a[i], b[i]); });
}

float brightness(const zqVertexFrame& frame)
{
    return mean([&](size_t i) { return clamp01(zqFilterMath::vertColorMax(frame[i])); });
}

/// The area over which the lit lines spread: 1 when it is enough, 0 for a figure that is seen from its edge.
float fullness(const zqVertexFrame& frame)
{
    const auto spread = [](const zqVertexFrame& points) {
        const float x = mean([&](size_t i) { return points[i].x(); });
        const float y = mean([&](size_t i) { return points[i].y(); });
        const auto moment = [&](auto product) {
            return mean(
                [&](size_t i) { return points[i].isBlank() ? 0 : product(points[i].x() - x, points[i].y() - y); });
        };
        const float xy = moment([](float dx, float dy) { return dx * dy; });
        const float xx = moment([](float dx, float) { return dx * dx; });
        const float yy = moment([](float, float dy) { return dy * dy; });
        return std::sqrt(std::max(0.0f, xx * yy - xy * xy));
    };
    static const float plain = spread(plainFigure());
    return std::min(1.0f, spread(frame) / (EnoughArea * plain));
}

/// How far the points lie from a figure that is only shifted, stretched along the axes, mirrored or laid on its side.
float bending(const zqVertexFrame& frame)
{
    const zqVertexFrame& plain = plainFigure();
    const auto fit = [&](float zqVec2::*from, float zqVec2::*to) {
        const auto was = [&](size_t i) {
            return placeOf(plain[i]).*from;
        };
        const auto is = [&](size_t i) {
            return placeOf(frame[i]).*to;
        };
        const float shift = mean(is);
        const float scale
            = mean([&](size_t i) { return was(i) * is(i); }) / mean([&](size_t i) { return was(i) * was(i); });
        return mean([&](size_t i) { return std::fabs(is(i) - shift - scale * was(i)); });
    };
    constexpr auto X = &zqVec2::x;
    constexpr auto Y = &zqVec2::y;
    return std::min(fit(X, X) + fit(Y, Y), fit(X, Y) + fit(Y, X));
}

/// How much the points that had the same colour differ now.
float pattern(const zqVertexFrame& frame)
{
    constexpr size_t Partners[] = {7, 23, 61}; // so many points on
    const zqVertexFrame& plain = plainFigure();
    return mean([&](size_t i) {
        float sum = 0;
        for (const size_t ahead : Partners) {
            const size_t k = (i + ahead) % FigurePoints;
            if (plain[k].r() == plain[i].r())
                sum += colorDistance(frame[i], frame[k]);
        }
        return sum / std::size(Partners);
    });
}

/// Much has changed, above all in shape or pattern, and there is much to see.
float telling(const zqVertexFrame& frame)
{
    const zqVertexFrame& plain = plainFigure();
    const float change = placeDistance(frame, plain) + colorDistance(frame, plain);
    return (3 * bending(frame) + pattern(frame) + 0.1f * change) * fullness(frame) * brightness(frame);
}

/// 0 for a picture that is taken, 1 for one that is like none of them.
float novelty(const zqVertexFrame& frame, const std::vector<EffectPicture>& taken)
{
    float nearest = ClearlyDifferent;
    for (const EffectPicture& other : taken)
        nearest = std::min(nearest, placeDistance(frame, other.figure) + colorDistance(frame, other.figure));
    return nearest / ClearlyDifferent;
}

/// Time runs from the left to the right: that shows colours which change everywhere at once.
zqVertexFrame sweep(const Film& film, size_t first, size_t shots)
{
    zqVertexFrame frame = plainFigure();
    for (size_t i = 0; i < FigurePoints; ++i) {
        const float way = clamp01((frame[i].x() / Edge + 1) / 2);
        frame[i] = film[first + size_t(way * float(shots - 1))][i];
    }
    return frame;
}
} // namespace

const zqVertexFrame& plainFigure()
{
    static const zqVertexFrame figure = makeFigure();
    return figure;
}

EffectPicture pictureOf(const Film& film, const std::vector<EffectPicture>& taken)
{
    EffectPicture best{film.front(), {}};
    float bestWorth = 0;
    const auto consider = [&](const zqVertexFrame& frame, float weight) {
        float worth = weight * telling(frame);
        if (worth > bestWorth) // the rest is dear, and makes it no better
            worth *= novelty(frame, taken);
        if (worth > bestWorth) {
            bestWorth = worth;
            best.figure = frame;
        }
    };
    for (const zqVertexFrame& frame : film)
        consider(frame, 1);

    const auto isInPlace = [](const zqVertexFrame& frame) {
        return placeDistance(frame, plainFigure()) == 0;
    };
    if (std::all_of(film.begin(), film.end(), isInPlace)) {
        for (size_t shots = film.size(); shots >= 4; shots /= 2)
            for (size_t first = 0; first + shots <= film.size(); ++first)
                consider(sweep(film, first, shots), SweepWorth);
    } else if (bending(best.figure) < HardlyBent) {
        best.trail = plainFigure();
        for (const zqVertexFrame& frame : film)
            if (placeDistance(frame, best.figure) > 2 * placeDistance(best.trail, best.figure))
                best.trail = frame;
    }
    return best;
}
