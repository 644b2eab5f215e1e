#include "zqProjectionVisualizer.h"

#include "zqHybridFlash.h"
#include "zqLayerStyles.h"
#include "zqMusic.h"
#include "zqRendererOpenlase.h"

#include <QFileInfo>

#include <algorithm>
#include <cmath>

static constexpr int RoomForPoints = 800; ///< in a frame
static constexpr float HighlightSeconds = 2;
static constexpr float BlinkSeconds = 0.25f;
static constexpr int CursorPoints = 12;
static constexpr float CursorSpread = 0.001f;
static constexpr float BeatsOfSnake = 4; ///< from end to end, in silence

zqProjectionVisualizer::zqProjectionVisualizer(const QString& filePath)
    : m_filePath(filePath)
    , m_scene(std::make_shared<zqProjectionScene>())
{
    setPosition({1, 1});
}

/// A new drawing may have got the name of one that was deleted in a file manager. What has gone is still here.
void zqProjectionVisualizer::prepare()
{
    const QDateTime time = QFileInfo(m_filePath).lastModified();
    zqProjectionScene loaded;
    if (!time.isValid() || time == m_loadedTime || !loaded.loadFile(m_filePath))
        return;
    m_loadedTime = time;
    setScene(loaded);
}

void zqProjectionVisualizer::onShouldStart()
{
    m_renderer->setRenderParamsWriting();
}

void zqProjectionVisualizer::setScene(const zqProjectionScene& scene)
{
    auto copy = std::make_shared<const zqProjectionScene>(scene);
    const QMutexLocker lock(&m_mutex);
    m_scene.swap(copy);
}

std::shared_ptr<const zqProjectionScene> zqProjectionVisualizer::scene() const
{
    const QMutexLocker lock(&m_mutex);
    return m_scene;
}

/// Without music the layers follow a metronome of the last tempo: some of them would stay dark for good.
zqMusic zqProjectionVisualizer::nextMusic()
{
    zqMusic music = m_music;
    if (!music.isSilent)
        return music;
    const float beats = m_renderer->getLastFrameDeltaSeconds() * m_music.bpm / 60;
    m_restBeats = std::fmod(m_restBeats + beats, BeatsOfSnake);
    const float pulse = 1 - std::fmod(m_restBeats, 1.0f);
    music.tempo20.pulse = music.slowPulse = music.reactor4.signal = pulse;
    music.reactor3.spin = m_restBeats / BeatsOfSnake;
    return music;
}

void zqProjectionVisualizer::draw()
{
    int modes = zqRendererOpenlase::SkipStillDimming | zqRendererOpenlase::SkipSpeedLimit;
    if (m_isRotationDisabled)
        modes |= zqRendererOpenlase::Skip3dRotation;
    m_renderer->setFrameModes(modes);

    const auto shown = scene();
    if (shown->showMouseCursor)
        m_renderer->drawPoints(shown->mouseCursorX, shown->mouseCursorY, 0xFFFFFF, CursorPoints, CursorSpread);
    const zqMusic music = nextMusic();
    drawLayer(shown->currentItemLayer, 0, music, *m_music.flashes, m_renderer);

    updateHighlight(shown->selectedLayerIndex);
    if (m_highlightLeft > 0)
        drawHighlight(*shown);
    else
        drawShow(*shown, music);
}

void zqProjectionVisualizer::updateHighlight(int selectedLayer)
{
    m_highlightLeft = std::max(0.0f, m_highlightLeft - m_renderer->getLastFrameDeltaSeconds());
    if (selectedLayer != m_selectedLayer)
        m_highlightLeft = selectedLayer == -1 ? 0 : HighlightSeconds;
    m_selectedLayer = selectedLayer;
}

void zqProjectionVisualizer::drawHighlight(const zqProjectionScene& scene) const
{
    const bool isOn = int((HighlightSeconds - m_highlightLeft) / BlinkSeconds) % 2 == 0;
    if (isOn && m_selectedLayer >= 0 && m_selectedLayer < int(scene.layers.size()))
        drawPlainLayer(scene.layers[size_t(m_selectedLayer)], m_renderer);
}

void zqProjectionVisualizer::drawShow(const zqProjectionScene& scene, const zqMusic& music) const
{
    const std::vector<zqProjectionLayer>& layers = scene.layers;

    int points = 0;
    for (size_t i = 0; i < layers.size(); ++i) {
        if (layers[i].highPriority)
            points += drawLayer(layers[i], int(i), music, *m_music.flashes, m_renderer);
    }

    bool hasDrawn = false; // one of the others always has its turn
    for (const int index : m_music.flashes->order) {
        if (index >= int(layers.size()) || layers[size_t(index)].highPriority)
            continue;
        const int needed = drawLayer(layers[size_t(index)], index, music, *m_music.flashes, nullptr);
        if (needed == 0 || (hasDrawn && points + needed >= RoomForPoints))
            continue;
        points += drawLayer(layers[size_t(index)], index, music, *m_music.flashes, m_renderer);
        hasDrawn = true;
    }
}
