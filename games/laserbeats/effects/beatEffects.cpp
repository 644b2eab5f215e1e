#include "beatEffects.h"

#include "strokes.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRainbow.h"
#include "zqRendererOpenlase.h"
#include "zqStreak.h"

#include <algorithm>
#include <array>

static constexpr std::array<zqVec2, 4> Corners{zqVec2{1, 1}, zqVec2{-1, 1}, zqVec2{1, -1}, zqVec2{-1, -1}};

static unsigned hue(float turns)
{
    return zqColorUtil::colorForStep(turns, 0);
}

void beatEffects::rainbowCircle(Renderer* renderer, const Time& time)
{
    drawCircleInPicture(renderer, {}, 1.21f + 0.06f * std::cos(13 * time.seconds), hue(time.seconds));
}

void beatEffects::rotator(Renderer* renderer, const Time& time)
{
    for (int i = 0; i < 4; ++i) {
        const float angle = TwoPi * time.seconds / 5 + float(i) * Pi / 2;
        drawCircleInPicture(renderer, polar(angle, 2), 1, hue(angle));
    }
}

void beatEffects::boomers(Renderer* renderer, const Time& time)
{
    for (const zqVec2& corner : Corners)
        drawCircleInPicture(renderer, corner, 0.3f - 0.1f * partOf(time.beats, 1), 0xFFFF00);
}

void beatEffects::roughWaves(Renderer* renderer, const Time& time)
{
    constexpr int Teeth = 10;
    for (const float side : {1.0f, -1.0f}) {
        renderer->begin(OL_LINESTRIP);
        for (int i = 0; i < Teeth; ++i) {
            const float way = i % 2 ? -side : side;
            renderer->vertex(-1 + 2.0f * float(i) / (Teeth - 1),
                0.8f * side + 0.08f * way * std::cos(2 * TwoPi * time.seconds), 0xFF00FF);
        }
        renderer->end();
    }
}

void beatEffects::smoothWaves(Renderer* renderer, const Time& time)
{
    constexpr int Pieces = 19;
    for (const float height : {0.8f, -0.8f}) {
        renderer->begin(OL_LINESTRIP);
        for (int i = 0; i <= Pieces; ++i) {
            const float place = float(i) / Pieces;
            const float wave = place + time.seconds;
            renderer->vertex(-1 + 2 * place, height + 0.08f * std::cos(10 * wave), hue(wave));
        }
        renderer->end();
    }
}

void beatEffects::river(Renderer* renderer, const Time& time)
{
    constexpr int Dashes = 5; ///< of a bank
    renderer->begin(OL_POINTS);
    for (const float bank : {1.0f, -1.0f}) {
        for (int i = 0; i < Dashes; ++i) {
            const float place = partOf(float(i) / Dashes - 0.3f * time.seconds, 1);
            const zqVec2 tail{2 * place - 1, bank * (0.8f + 0.1f * std::cos(TwoPi * place))};
            addStreak(renderer, tail, tail + zqVec2{0.05f, 0}, 0x0077FF);
        }
    }
    renderer->end();
}

void beatEffects::ticTocLine(Renderer* renderer, const Time& time)
{
    static constexpr unsigned Colors[] = {0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00};
    static constexpr std::array<zqVec2, 4> Round{zqVec2{-1, 1}, zqVec2{1, 1}, zqVec2{1, -1}, zqVec2{-1, -1}};
    renderer->begin(OL_LINESTRIP);
    for (size_t i = 0; i <= Round.size(); ++i) {
        const zqVec2 corner = Round[i % 4] * 0.95f;
        renderer->vertex(corner.x, corner.y, Colors[(i + size_t(time.beats)) % 4]);
    }
    renderer->end();
}

void beatEffects::ticTocCircle(Renderer* renderer, const Time& time)
{
    const float swing = 0.6f * std::cos(Pi * time.beats);
    for (const float side : {1.0f, -1.0f})
        drawCircleInPicture(renderer, {side * swing, side * 0.8f}, 0.07f, hue(time.seconds));
}

void beatEffects::rainbowRotator(Renderer* renderer, const Time& time)
{
    const float radius = 0.75f + 0.2f * std::fabs(std::cos(TwoPi * time.seconds));
    for (int i = 0; i < 4; ++i)
        drawCircleInPicture(renderer, polar(TwoPi * time.beats / 8 + float(i) * Pi / 2, radius), 0.07f,
            hue(time.seconds + float(i) / 4));
}

void beatEffects::zoomer(Renderer* renderer, const Time& time)
{
    const float left = 1 - partOf(time.beats, 4);
    drawCircleInPicture(renderer, {}, 1.41f * left, hue(left));
}

void beatEffects::corners(Renderer* renderer, const Time& time)
{
    static constexpr unsigned Colors[] = {0xFF00FF, 0xFFFF00, 0x00FFFF, 0x00FF00};
    for (size_t i = 0; i < Corners.size(); ++i)
        drawCircleInPicture(renderer, Corners[i], 0.5f * (1 - partOf(time.beats - float(i), 4)), Colors[i]);
}

/// Dots that are gone in the middle, within their last half second.
void beatEffects::cornerMerge(Renderer* renderer, const Time& time)
{
    constexpr float WaySeconds = 2 * 60 / 145.0f; // two beats of its song
    for (size_t i = 0; i < Corners.size(); ++i) {
        const float way = partOf(time.beats + float(i) / 2, 2);
        const float left = WaySeconds * (1 - way);
        drawCircleInPicture(renderer, Corners[i] * (1 - way), 0.05f * std::min(1.0f, 2 * left), hue(WaySeconds * way));
    }
}

/// Once round and back, twice as fast in the second half of every 16 beats.
void beatEffects::squareSpinners(Renderer* renderer, const Time& time)
{
    static constexpr unsigned Colors[] = {0x00FF00, 0xFF0000, 0xFFFF00, 0x0000FF};
    static constexpr float TurnsPerBeat = 0.0488f;
    const float part = partOf(time.beats, 16);
    const float slowBeats = 24 * std::floor(time.beats / 16) + 16 * part + std::max(0.0f, 16 * part - 8);
    const float way = 2 * partOf(slowBeats * TurnsPerBeat, 2);
    renderer->pushMatrix();
    renderer->rotate(TwoPi * std::min(way, 2 - way));
    for (size_t i = 0; i < Corners.size(); ++i) {
        const zqVec2 corner = Corners[i] * 0.75f;
        const zqVec2 end = Corners[i] * 0.65f;
        renderer->begin(OL_LINESTRIP);
        renderer->vertex(corner.x, end.y, Colors[i]);
        renderer->vertex(corner.x, corner.y, Colors[i]);
        renderer->vertex(end.x, corner.y, Colors[i]);
        renderer->end();
    }
    renderer->popMatrix();
}

void beatEffects::archSpinners(Renderer* renderer, const Time& time)
{
    const float angle = Pi * time.beats;
    drawArc(renderer, 0.95f, angle, angle + Pi / 4, hue(angle / 10));
    drawArc(renderer, 0.8f, -angle, -angle + Pi / 4, hue(-angle / 10));
}

void beatEffects::archPulsar(Renderer* renderer, const Time& time)
{
    const float size = 0.7f + 0.2f * partOf(time.beats, 1);
    const float flip = int(time.beats) % 2 ? 0 : Pi / 2;
    for (const float side : {0.65f * Pi, 1.65f * Pi})
        for (const float radius : {0.95f, 0.9f})
            drawArc(
                renderer, size * radius, side + flip, side + flip + Pi / 5, hue(time.seconds * (side < Pi ? 1 : 0.1f)));
}

void beatEffects::mediumSpikes(Renderer* renderer, const Time& time)
{
    renderer->begin(OL_POINTS);
    for (int i = 0; i < 5; ++i)
        addSpikes(
            renderer, polar(Pi / 10 + TwoPi * float(i) / 5, 0.8f), 0.075f * (1 - partOf(time.beats, 1)), 0xFF7700);
    renderer->end();
}

zqLaserbeatsTrackEffect beatEffects::curve(float period, float size)
{
    return [period, size](Renderer* renderer, const Time& time) {
        const bool isLine = size >= 1;
        const int pieces = isLine ? 40 : 30;
        std::vector<zqVec2> points;
        // Dots run along with the trace, a line's corners stay where they are.
        const float age = isLine ? 0 : partOf(time.seconds * float(pieces), 1);
        for (int i = 0; i < pieces; ++i) {
            const float seconds = (float(i) + age) / float(pieces);
            const float beats = time.beats * (1 - seconds / std::max(time.seconds, 1.0f));
            points.emplace_back(1 - 1.5f * size * seconds, 0.5f * size * std::sin(beats / period));
        }
        if (isLine) {
            zqRainbow::drawLine(renderer, points, -std::cos(time.seconds), 2);
            return;
        }
        renderer->begin(OL_POINTS);
        for (const zqVec2& point : points)
            addStreak(renderer, point, point, size < 0.5f ? 0xFF00FF : 0xAA00AA);
        renderer->end();
    };
}

zqLaserbeatsTrackEffect beatEffects::borderBeat(float period, Border border)
{
    return [period, border](Renderer* renderer, const Time& time) {
        static constexpr unsigned Colors[]
            = {0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00, 0xFF00FF, 0x00FFFF, 0xFF7700, 0xAA00AA};
        const float size
            = 0.9f + 0.2f * partOf(time.beats, period) * period * time.seconds / std::max(time.beats, 1.0f);
        if (size > 1)
            return;
        const std::vector<zqVec2> outline{{size, size}, {-size, size}, {-size, -size}, {size, -size}, {size, size}};
        if (border != Border::Plain) {
            zqRainbow::drawLine(
                renderer, outline, border == Border::RunningRainbow ? -std::cos(2 * time.seconds) : 0, -2);
            return;
        }
        renderer->begin(OL_LINESTRIP);
        for (const zqVec2& corner : outline)
            renderer->vertex(corner.x, corner.y, Colors[size_t(time.beats / period) % 8]);
        renderer->end();
    };
}

zqLaserbeatsTrackEffect beatEffects::pincher(int count)
{
    return [count](Renderer* renderer, const Time& time) {
        constexpr int Side = 10, Places = 4 * Side;
        const float pinch = std::max(0.0f, 1 - 1.326f * partOf(time.beats, 1)); // gone within a quarter second
        std::vector<zqVec2> frame;
        for (int i = 0; i <= Places; ++i) {
            const int side = i / Side % 4;
            const float along = 0.95f * (2 * float(i % Side) / Side - 1);
            const zqVec2 place = side == 0 ? zqVec2{along, -0.95f}
                : side == 1                ? zqVec2{0.95f, along}
                : side == 2                ? zqVec2{-along, 0.95f}
                                           : zqVec2{-0.95f, -along};
            const bool isPinched = (i + Places - int(time.beats) % Places) % (Places / count) == 0;
            frame.push_back(place * (isPinched ? 1 - 0.2f * pinch : 1));
        }
        if (count > 2) {
            zqRainbow::drawLine(renderer, frame, -std::cos(time.seconds), -2);
            return;
        }
        renderer->begin(OL_LINESTRIP);
        for (const zqVec2& point : frame)
            renderer->vertex(point.x, point.y, 0x00FF77);
        renderer->end();
    };
}
