#include "zqLaserbeatsVisualizer.h"

#include "zqHeardTrack.h"

#include <algorithm>
#include <cmath>
#include <utility>

static constexpr float StepSeconds = 1.0f / 30;
static constexpr float AimX = -0.6f;
static constexpr float AimReach = 0.04f; ///< of the aim to both sides
static constexpr float RailPiece = 0.05f;
static constexpr int Volume = 50; ///< percent; as loud as the games' other sounds
static constexpr float LongestLead = 0.05f; ///< seconds, of the picture before the music
static constexpr float Following = 0.1f; ///< part of it that a frame makes up for
static constexpr float IntroSeconds = 1.5f; ///< for the author, then for the title

/// In fast songs a hit may come further from the aim, and the notes stand closer together.
static constexpr float FastSpeed = 0.6f;
static constexpr float Window = 0.15f, FastWindow = 0.25f;
static constexpr float Reach = 0.3f, FastReach = 0.4f; ///< beyond it a press means nothing
static constexpr float FastFit = 0.2f; ///< within it a press means the note that it fits

static constexpr int HitScore = 100;
static constexpr int HoldScore = 2; ///< a step
static constexpr int LongCombo = 25;
static constexpr int RainbowCombo = 16;

enum Sound
{
    StartSound = 100
};

zqLaserbeatsVisualizer::zqLaserbeatsVisualizer()
    : zqArcadeEngine(tr("LASERBEATS"), StepSeconds)
    , m_track(new zqHeardTrack(this))
{
    addSound(StartSound, "powerup");
    m_track->setVolume(Volume);
    m_track->setAnalysed(true);
}

void zqLaserbeatsVisualizer::load()
{
    std::transform(std::begin(LaserbeatsSongs), std::end(LaserbeatsSongs), m_notes.begin(), zqLaserbeatsNotes::load);
}

void zqLaserbeatsVisualizer::setLevelIndex(int index)
{
    if (index < 0 || size_t(index) >= std::size(LaserbeatsSongs) || size_t(index) == m_trackIndex)
        return;
    const bool wasPlaying = state() == ZqGameState::Playing;
    m_trackIndex = size_t(index);
    reset();
    if (wasPlaying)
        togglePlay();
}

void zqLaserbeatsVisualizer::startMatch()
{
    m_track->stop();
    m_match = {};
    addPoints();
    m_captions.accompany().show(LaserbeatsAuthor, {}, IntroSeconds).show(song().title, {}, IntroSeconds);
}

void zqLaserbeatsVisualizer::addPoints()
{
    const zqLaserbeatsNotes& notes = m_notes[m_trackIndex];
    const auto heightAt = [&notes](float beat) {
        float height = 0;
        for (const auto& [from, offset] : notes.offsets)
            if (from <= beat)
                height = -offset;
        return height;
    };
    for (const auto& [type, beat] : notes.beats)
        m_match.points.push_back({type, beat, beat, heightAt(beat)});
    for (const auto& [start, end] : notes.holds)
        m_match.points.push_back({zqLaserbeatsNotes::BAR, start, end, heightAt(start)});
    std::stable_sort(
        m_match.points.begin(), m_match.points.end(), [](const Point& a, const Point& b) { return a.start < b.start; });
}

void zqLaserbeatsVisualizer::onGamePlay()
{
    if (state() == ZqGameState::Paused)
        return;
    m_soundEffects.play(StartSound);
    m_track->play(laserbeatsMusicFile(song()));
}

/// A bar can be taken up again after a pause.
void zqLaserbeatsVisualizer::onGamePause()
{
    m_track->pause();
    m_match.isSongWaiting = true;
    m_match.heldBar = nullptr;
}

/// After the countdown. Players are the main thread's, and by then somebody may have paused again.
void zqLaserbeatsVisualizer::resumeSong()
{
    m_match.isSongWaiting = false;
    QMetaObject::invokeMethod(
        this,
        [this] {
            const Lock lock(this);
            if (isInPlay())
                m_track->resume();
        },
        Qt::QueuedConnection);
}

void zqLaserbeatsVisualizer::onGameHide()
{
    if (playingState() == ZqGameState::GameOver)
        m_track->stop();
}

QString zqLaserbeatsVisualizer::scoreText() const
{
    return playingState() == ZqGameState::GameOver ? QString() : song().title;
}

float zqLaserbeatsVisualizer::songTime() const
{
    return float(m_track->seconds());
}

void zqLaserbeatsVisualizer::onPressedSpace(bool isPressed)
{
    const Lock lock(this);
    if (!isInPlay())
        return;
    if (!isPressed)
        releaseBar();
    else if (!takeBar())
        hit(zqLaserbeatsNotes::BRICK);
}

void zqLaserbeatsVisualizer::onPressedArrow(zqLaserbeatsNotes::TYPE type)
{
    const Lock lock(this);
    if (isInPlay())
        hit(type);
}

void zqLaserbeatsVisualizer::onPressedRecordKey(Qt::Key key, bool isPressed)
{
    const Lock lock(this);
    if (isInPlay())
        m_match.recorder.press(key, isPressed, beatNow());
}

bool zqLaserbeatsVisualizer::isFast() const
{
    return song().speed >= FastSpeed;
}

float zqLaserbeatsVisualizer::window() const
{
    return isFast() ? FastWindow : Window;
}

/// Between a note and the aim, in the picture.
float zqLaserbeatsVisualizer::distance(const Point& point, float beat) const
{
    return std::fabs(point.start - beat) * song().speed;
}

zqLaserbeatsVisualizer::Points::iterator zqLaserbeatsVisualizer::firstAfter(float beat)
{
    return std::partition_point(
        m_match.points.begin(), m_match.points.end(), [beat](const Point& point) { return point.end < beat; });
}

/// The nearest note. In a fast song the first one in reach, or rather the nearest that fits the key.
zqLaserbeatsVisualizer::Point* zqLaserbeatsVisualizer::pointMeant(zqLaserbeatsNotes::TYPE type, float beat)
{
    const float reach = isFast() ? FastReach : Reach;
    Point* meant = nullptr;
    const auto isRather = [&](const Point& point) {
        const bool isNearer = distance(point, beat) < distance(*meant, beat);
        if (!isFast())
            return isNearer;
        return point.type == type && !point.wasHit && distance(point, beat) < FastFit
            && (isNearer || meant->type != type);
    };
    for (auto point = firstAfter(beat - reach / song().speed); point != m_match.points.end(); ++point) {
        if (point->start > beat + reach / song().speed)
            break;
        if (point->type == zqLaserbeatsNotes::BAR)
            continue;
        if (!meant || isRather(*point))
            meant = &*point;
    }
    return meant;
}

void zqLaserbeatsVisualizer::hit(zqLaserbeatsNotes::TYPE type)
{
    const float beat = beatNow();
    Point* point = pointMeant(type, beat);
    if (!point || point->wasHit)
        return;
    const float error = point->type == type ? distance(*point, beat) / window() : 2;
    point->showHitFeedback(error, songTime());
    if (error > 1) {
        if (std::exchange(m_match.combo, 0) >= LongCombo)
            m_captions.accompany().show("x0", {}, 0.3f);
        return;
    }
    const int combo = ++m_match.combo;
    m_match.score += HitScore;
    ++m_match.aim.hits;
    if (combo == 4 || combo == 8 || combo == 16 || combo % LongCombo == 0)
        m_captions.accompany().show("x" + QString::number(combo), {}, 0.3f);
}

/// A bar may be pressed as early as a tap, unless a brick comes first.
bool zqLaserbeatsVisualizer::takeBar()
{
    const float beat = beatNow();
    const float reach = AimReach / song().speed;
    auto bar = firstAfter(beat - reach);
    while (bar != m_match.points.end() && (bar->type != zqLaserbeatsNotes::BAR || bar->wasLetGo))
        ++bar;
    if (bar == m_match.points.end() || bar->start - window() / song().speed > beat)
        return false;
    const Point* tap = pointMeant(zqLaserbeatsNotes::BRICK, beat);
    if (bar->start - reach > beat && tap && !tap->wasHit && distance(*tap, beat) < distance(*bar, beat))
        return false;
    if (!bar->wasHit)
        bar->heldFrom = std::max(beat, bar->start);
    bar->wasHit = true;
    m_match.heldBar = &*bar;
    return true;
}

void zqLaserbeatsVisualizer::releaseBar()
{
    Point* bar = std::exchange(m_match.heldBar, nullptr);
    if (!bar)
        return;
    const float part = bar->letGo(beatNow());
    m_captions.accompany().show(part < 0.2f ? tr("Bad") : part < 0.8f ? tr("Ok") : tr("Perfect!"), {}, 0.5f);
}

void zqLaserbeatsVisualizer::step()
{
    if (m_match.isSongWaiting)
        resumeSong();
    for (const auto& [key, type] :
        {std::pair(Qt::Key_Up, zqLaserbeatsNotes::ARROW_UP), std::pair(Qt::Key_Down, zqLaserbeatsNotes::ARROW_DOWN)})
        if (m_keys.take(key)) // only the stick's: the keys themselves are judged when they come
            hit(type);
    m_match.aim.step();
    holdBar();
    if (songTime() > song().timeToEnd)
        end();
}

void zqLaserbeatsVisualizer::holdBar()
{
    if (!m_match.heldBar)
        return;
    const float beat = beatNow();
    if (beat > m_match.heldBar->end) {
        releaseBar();
        return;
    }
    if (beat < m_match.heldBar->start)
        return;
    m_match.score += HoldScore;
    addSparkle({AimX, m_match.aim.height});
}

void zqLaserbeatsVisualizer::end()
{
    endMatch(tr("Score: %1").arg(m_match.score));
    // Players are the main thread's. By then somebody may have begun anew.
    QMetaObject::invokeMethod(
        this,
        [this] {
            const Lock lock(this);
            if (playingState() == ZqGameState::GameOver)
                m_track->stop();
        },
        Qt::QueuedConnection);
}

/// The rail runs level past a note, and swings to the height of the next one.
float zqLaserbeatsVisualizer::railHeight(float beat)
{
    const auto next = firstAfter(beat);
    if (next == m_match.points.end())
        return m_match.points.empty() ? 0 : m_match.points.back().height;
    if (next == m_match.points.begin() || next->start <= beat)
        return next->height;
    const Point& before = *std::prev(next);
    const float part = (beat - before.end) / (next->start - before.end);
    return before.height + (next->height - before.height) * (1 - std::cos(part * zqMaths::Pi)) / 2;
}

/// Frames are drawn a little early or late, but shown evenly: so the picture moves evenly, and follows the song gently.
float zqLaserbeatsVisualizer::pictureTime(float frameSeconds)
{
    const float heard = songTime();
    const bool isRunning = std::exchange(m_match.heardTime, heard) < heard;
    const float even = m_match.shownTime + frameSeconds;
    const bool isNear = std::fabs(even - heard) < LongestLead;
    return m_match.shownTime = isRunning && isNear ? even + (heard - even) * Following : heard;
}

void zqLaserbeatsVisualizer::drawField(float frameSeconds)
{
    if (state() == ZqGameState::Ready || playingState() == ZqGameState::GameOver)
        return;
    const float seconds = pictureTime(frameSeconds);
    const float beat = seconds / song().timePerBeat();
    drawEffect({seconds, beat});
    drawRail(beat, seconds);
    drawPoints(beat, seconds);
    m_match.aim.height = railHeight(beat);
    m_match.aim.draw(m_renderer, AimX, (beat - std::floor(beat)) * song().timePerBeat());
}

void zqLaserbeatsVisualizer::drawEffect(const zqLaserbeatsTime& time)
{
    const auto& effects = laserbeatsTrackEffects(m_trackIndex);
    float moment = 0;
    for (const auto& [from, value] : m_notes[m_trackIndex].moments)
        if (from <= time.beats)
            moment = value;
    effects[size_t(std::lround(float(effects.size() - 1) * moment))](m_renderer, time);
}

/// From the first note to the last.
void zqLaserbeatsVisualizer::drawRail(float beat, float seconds)
{
    const Points& points = m_match.points;
    const float speed = song().speed;
    const float piece = RailPiece / speed;
    const float left = std::max(beat + (-1 - AimX) / speed, points.empty() ? beat : points.front().start);
    const float right = std::min(beat + (1 - AimX) / speed, points.empty() ? beat : points.back().end);
    if (left >= right)
        return;
    std::vector<zqVec2> line;
    const auto add = [&](float place) {
        line.emplace_back(AimX + (place - beat) * speed, railHeight(place));
    };
    add(left);
    for (int i = int(std::floor(left / piece)) + 1; float(i) * piece < right; ++i)
        add(float(i) * piece);
    add(right);

    if (m_match.combo >= RainbowCombo) {
        zqRainbow::drawLine(m_renderer, line, -seconds * 0.2f, -0.09f * (line.back().x - line.front().x));
        return;
    }
    const unsigned color = m_match.combo >= 8 ? 0x00FF00 : m_match.combo >= 4 ? 0xFFFF00 : 0xFFFFFF;
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& point : line)
        m_renderer->vertex(point.x, point.y, color);
    m_renderer->end();
}

void zqLaserbeatsVisualizer::drawPoints(float beat, float seconds)
{
    const auto xOf = [this, beat](float place) {
        return AimX + (place - beat) * song().speed;
    };
    for (auto point = firstAfter(beat + (-1 - AimX) / song().speed); point != m_match.points.end(); ++point) {
        if (xOf(point->start) > 1)
            return;
        if (point->type == zqLaserbeatsNotes::BAR)
            point->drawBar(m_renderer, xOf(point->start), xOf(point->end), &*point == m_match.heldBar, seconds);
        else
            point->drawTap(m_renderer, xOf(point->start), seconds);
    }
}
