#include "zqMidi3dVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqPointRate.h"

#include <algorithm>

static constexpr float Depth = 5; ///< that a block flies in a second, when it is gone
/// The near end fills the picture, and the scene turns round the middle of its depth.
static constexpr float CameraScale = 2;
static constexpr float CameraDistance = CameraScale + Depth / 2;
static constexpr float FadePower = 2.2f;

static constexpr float Room = 80; ///< laser units of a frame
static constexpr float CornerRoom = 0.12f; ///< that the beam could go while it rests at a corner

static constexpr int HighestBlock = 120; ///< note
static constexpr int MaxWholeBlocks = 10; ///< that fit into a frame

zqMidi3dVisualizer::zqMidi3dVisualizer(const QString& name)
    : zqMidiVisualizer(name)
{
    m_is3d = true;
    m_rate = zqSlowPointRate;
    m_scan.startWait = 5;
    m_scan.cornerDwell = 1;
}

/// Held notes first: what flies away may go when there is too much.
void zqMidi3dVisualizer::drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst)
{
    const SceneCamera camera(m_renderer, CameraScale, CameraDistance);
    const auto isHeld = [](const zqMidiNoteRecord& note) {
        return note.held && note.note <= HighestBlock;
    };
    const bool isCrowded = std::count_if(newestFirst.begin(), newestFirst.end(), isHeld) > MaxWholeBlocks;
    const std::vector<int>& path = isCrowded && !m_shortPath.empty() ? m_shortPath : m_path;
    m_room = Room;
    for (const zqMidiNoteRecord& note : newestFirst)
        if (isHeld(note) && m_room > 0)
            drawBlock(note, path);
    for (const zqMidiNoteRecord& note : newestFirst)
        if (!note.held && note.note <= HighestBlock && note.releaseAge < 1 && m_room > 0)
            drawBlock(note, path);
}

void zqMidi3dVisualizer::drawBlock(const zqMidiNoteRecord& note, const std::vector<int>& path)
{
    const Block block = blockOf(note);
    const float nearAge = note.held ? 0 : note.releaseAge;
    const float farAge = std::min(note.age, 1.0f);
    const unsigned color = zqColorUtil::shaded(block.color, zqMaths::normLog(nearAge, FadePower));
    const auto placeOf = [&](int corner) {
        return zqVec3(corner & Inner ? block.innerX : block.outerX, corner & Upper ? block.upperY : block.lowerY,
            corner & Far ? farAge : nearAge);
    };
    const auto seen = [](const zqVec3& place) {
        return zqVec3(place.x, place.y, 0) * (CameraScale / (CameraScale + Depth * place.z));
    };

    m_renderer->begin(OL_LINESTRIP);
    zqVec3 last = placeOf(path.front());
    for (int corner : path) {
        const zqVec3 next = placeOf(corner);
        const float z = Depth / 2 - Depth * next.z;
        if (corner & Dark)
            m_renderer->vertex3(next.x, next.y, z, 0);
        m_renderer->vertex3(next.x, next.y, z, color);
        m_room -= seen(last).distance(seen(next)) + CornerRoom;
        last = next;
    }
    m_renderer->end();
}

zqMidi3dCubesVisualizer::zqMidi3dCubesVisualizer()
    : zqMidi3dVisualizer("Midi 3d Cubes")
{
    // All edges but the three at the far outer corner.
    m_path = {Inner, 0, Upper, Inner | Upper, Upper | Dark, Upper | Far, Inner | Upper | Far, Inner | Upper, Inner,
        Inner | Far, Inner | Upper | Far};
}

zqMidi3dVisualizer::Block zqMidi3dCubesVisualizer::blockOf(const zqMidiNoteRecord& note) const
{
    constexpr float Pitch = 2.05f / 12; ///< from one shaft to the next
    constexpr float Side = Pitch - 0.05f;
    const int column = note.note % 12;
    const int row = note.note / 12;
    Block block;
    block.outerX = float(column) * Pitch - 1;
    block.innerX = block.outerX + Side;
    block.lowerY = float(row) * Pitch - 1;
    block.upperY = block.lowerY + Side;
    if (column >= 6)
        std::swap(block.outerX, block.innerX);
    if (row >= 6)
        std::swap(block.lowerY, block.upperY);
    block.color = getColor(note.note, note.velocity);
    return block;
}

zqMidi3dSlatesVisualizer::zqMidi3dSlatesVisualizer()
    : zqMidi3dVisualizer("Midi 3d Slates")
{
    m_path = {Upper, Upper | Far, Far, 0, Upper, Inner | Upper, Inner | Upper | Far, Upper | Far,
        Inner | Upper | Far | Dark, Inner | Far, Far, Inner | Far | Dark, Inner, Inner | Upper, Inner | Dark, 0};
    // The front and the side that is seen, in one go.
    m_shortPath = {Inner | Upper, Upper, 0, Inner, Inner | Upper, Inner | Upper | Far, Inner | Far, Inner};
}

zqMidi3dVisualizer::Block zqMidi3dSlatesVisualizer::blockOf(const zqMidiNoteRecord& note) const
{
    constexpr float Pitch = 2.01f / 12;
    constexpr float Width = Pitch - 0.01f;
    constexpr float Highest = 0.6f;
    constexpr float FullVelocity = 0.63f; ///< from which a slab has its whole height
    const int column = note.note % 12;
    Block block;
    block.outerX = float(column) * Pitch - 1;
    block.innerX = block.outerX + Width;
    if (column >= 6)
        std::swap(block.outerX, block.innerX);
    block.lowerY = -Highest;
    block.upperY = Highest * std::min(note.velocity * 1.5f / FullVelocity - 0.5f, 1.0f);
    block.color = zqColorUtil::colorHSV(getHue(note.note), 1, 1);
    return block;
}
