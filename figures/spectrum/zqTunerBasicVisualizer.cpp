#include "zqTunerBasicVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqTextLabel.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::array<const char*, 12> Names = {"A", "A#", "B", "C", "C#", "D", "D#", "E", "F", "F#", "G", "G#"};
constexpr float NotesPerSecond = 6; ///< as the names slide by
constexpr float InTune = 0.1f; ///< semitones

constexpr unsigned White = 0xFFFFFF;
constexpr unsigned Flat = 0x0000FF;
constexpr unsigned Tuned = 0x00FF00;
constexpr unsigned Sharp = 0xFF0000;

/// Half a semitone turns the needle by so much.
float angleOf(float offset)
{
    return offset * zqMaths::Pi / 2;
}

} // namespace

zqTunerBasicVisualizer::zqTunerBasicVisualizer()
{
    m_fps = 60;
    m_scan.startWait = 6;
}

zqTunerBasicVisualizer::~zqTunerBasicVisualizer() = default;

void zqTunerBasicVisualizer::prepare()
{
    for (size_t i = 0; i < m_names.size() && !m_names[i]; ++i) {
        const QString name = Names[i];
        const float size = name.size() > 1 ? 0.075f : 0.1f;
        m_names[i] = std::make_unique<zqTextLabel>(name, size);
        zqTextLabel& label = *m_names[i];
        label.setPosition({0.5f - label.getWidth() / 2, 0.5f - size / 2 - label.baseline()});
        label.getDrawingData(); // made now, not in the first frame
    }
}

void zqTunerBasicVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    m_pitch.update(sound, seconds);
    m_level = clamp01(m_pitch.presence);
    m_offset = clampf(m_pitch.needle, -0.5f, 0.5f);
    if (m_pitch.confidenceRatio > 0.5f && m_level > 0.5f)
        m_note = m_pitch.note;
    const float way = std::remainder(float(m_note) - m_shownNote, float(Notes));
    const float step = NotesPerSecond * seconds;
    m_shownNote = zqMaths::periodIntervalKeeper(m_shownNote + clampf(way, -step, step), 0, Notes);
}

void zqTunerBasicVisualizer::draw()
{
    drawGauge();
    const bool isTuned = m_level > 0.2f && std::fabs(m_offset) < InTune;
    const auto arrowColor = [&](float offset, unsigned color) {
        if (isTuned)
            return Tuned;
        return m_level > 0.4f && offset > -InTune ? zqColorUtil::shaded(color, 1 - m_level) : 0;
    };
    drawArrow(-1, arrowColor(-m_offset, Flat));
    drawArrow(1, arrowColor(m_offset, Sharp));
    drawNames();
}

void zqTunerBasicVisualizer::drawGauge()
{
    constexpr int Marks = 11;
    const unsigned color = m_level <= 0 ? White : m_offset > InTune ? Sharp : m_offset < -InTune ? Flat : Tuned;
    m_renderer->pushMatrix();
    m_renderer->translate(0, -0.1f);
    m_renderer->scale(0.6f, 0.6f);
    const auto drawHand = [&](float offset, float from, float to, unsigned handColor) {
        m_renderer->pushMatrix();
        m_renderer->rotate(angleOf(offset));
        m_renderer->line(0, from, 0, to, handColor);
        m_renderer->popMatrix();
    };
    for (int i = 0; i < Marks; ++i) {
        const float offset = float(i) / (Marks - 1) - 0.5f;
        drawHand(offset, 1, i % 2 == 0 ? 1.1f : 1.2f, std::fabs(offset - m_offset) <= 0.125f ? color : White);
    }
    drawHand(m_offset, 0.2f, 0.9f, White);
    m_renderer->popMatrix();
}

/// Stands left of the name with side -1 and points at it.
void zqTunerBasicVisualizer::drawArrow(float side, unsigned color)
{
    if (color == 0)
        return;
    constexpr std::array<zqVec2, 4> Corners = {{{-0.1f, 0}, {0.1f, 0.1414f}, {0.1f, -0.1414f}, {-0.1f, 0}}};
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : Corners)
        m_renderer->vertex(side * (0.4f + corner.x), -0.25f + corner.y, color);
    m_renderer->end();
}

/// The names slide by in a row; the one that sounds stands in the middle.
void zqTunerBasicVisualizer::drawNames()
{
    constexpr float Spacing = 0.3f;
    for (int i = 0; i < Notes; ++i) {
        const float place = std::remainder(float(i) - m_shownNote, float(Notes));
        const float light = (m_level < 0.5f ? 0.5f : 1) * clamp01(1 - 2 * (std::fabs(place) - 0.25f));
        if (light <= 0.1f || !m_names[i])
            continue;
        m_renderer->pushMatrix();
        m_renderer->pushColor();
        m_renderer->translate(Spacing * place, -0.25f);
        m_renderer->multColor(zqColorUtil::shaded(White, 1 - light));
        m_names[i]->innerDraw(m_renderer);
        m_renderer->popColor();
        m_renderer->popMatrix();
    }
}
