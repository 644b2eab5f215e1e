#include "zqVisualizationTask.h"

#include "zqAudioDecoder.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqMusicManager.h"
#include "zqPointRate.h"
#include "zqSoundAnalyzer.h"
#include "zqSoundData.h"
#include "zqSoundDeviceManager.h"
#include "zqStartupLogo.h"
#include "zqThreadRules.h"
#include "zqVisualizer.h"

#include <QDebug>

#include <algorithm>

static constexpr int DefaultFps = 30;
/// Short dark frames, so that the cut to content that is still being read is not seen as a blink.
static constexpr int WaitingFps = 200;
/// What isn't ready by then may have a broken file.
static constexpr int LongestWaitMs = 1000;

zqVisualizationTask::zqVisualizationTask(zqMusicManager* music, zqAudioDecoder* decoder, zqSoundDeviceManager* input,
    zqFilterManager* filters, QObject* parent)
    : QObject(parent)
    , m_music(music)
    , m_decoder(decoder)
    , m_input(input)
    , m_filters(filters)
    , m_logo(std::make_unique<zqStartupLogo>())
{
    qRegisterMetaType<AudioBlock>("AudioBlock");
    qRegisterMetaType<zqVisualizer*>();
    m_logo->setRenderer(&m_renderer);
    m_frame.reserve(zqFrameBuffer::Capacity);
    m_lastLitFrame.reserve(zqFrameBuffer::Capacity);
}

zqVisualizationTask::~zqVisualizationTask() = default;

bool zqVisualizationTask::load()
{
    return m_renderer.init();
}

void zqVisualizationTask::start()
{
    const QMutexLocker lock(&m_mutex);
    m_liveData = std::make_shared<zqSoundData>();
    m_decoderData = std::make_shared<zqSoundData>();
    // Whoever holds the window must not hold the beat.
    m_input->analyzer()->moveToThread(thread());
    connect(m_input->analyzer(), &zqSoundAnalyzer::audioBlockUpdated, this, &zqVisualizationTask::onUpdateAudio);
    connect(
        m_decoder->analyzer(), &zqSoundAnalyzer::audioBlockUpdated, this, &zqVisualizationTask::onUpdateDecoderAudio);
    if (zqVisualizer* visualizer = drawnVisualizer())
        visualizer->updateWith(m_liveData.get(), AudioBlock::Seconds);
}

void zqVisualizationTask::stop()
{
    Visualizer left;
    const QMutexLocker lock(&m_mutex);
    // The program ends, and with it what is under way between two pictures: their pages may be gone before it is done.
    left = stopLeaving();
    m_openSteps = 0;
    m_stepsLast.reset();
    disconnect(m_input->analyzer(), nullptr, this, nullptr);
    disconnect(m_decoder->analyzer(), nullptr, this, nullptr);
    m_liveData.reset();
    m_decoderData.reset();
}

zqVisualizationTask::Step::Step(zqVisualizationTask* task)
    : m_task(task)
{
    if (m_task && ++m_task->m_openSteps == 1)
        m_task->m_filters->holdEffects(true);
}

zqVisualizationTask::Step::~Step()
{
    if (!m_task || m_task->m_openSteps == 0 || --m_task->m_openSteps > 0)
        return;
    if (const std::optional<Visualizer> last = m_task->m_stepsLast)
        m_task->change(*last, 0);
    m_task->letEffectsGo();
}

void zqVisualizationTask::setVisualizer(zqVisualizer* visualizer, int layer)
{
    setVisualizer(Visualizer(Visualizer(), visualizer), layer);
}

void zqVisualizationTask::setVisualizer(const Visualizer& visualizer, int layer)
{
    mainThreadOnly(Q_FUNC_INFO);
    withoutLockOf(visualizer.get(), Q_FUNC_INFO);
    withoutLockOf(getTopVisualizer(), Q_FUNC_INFO);
    if (layer != 0 || m_openSteps == 0) {
        change(visualizer, layer);
        return;
    }
    const QMutexLocker lock(&m_mutex);
    m_stepsLast = visualizer;
}

void zqVisualizationTask::clearBase()
{
    mainThreadOnly(Q_FUNC_INFO);
    withoutLockOf(getBaseVisualizer(), Q_FUNC_INFO);
    change(nullptr, 0);
}

void zqVisualizationTask::change(const Visualizer& visualizer, int layer)
{
    Visualizer replaced;
    {
        const QMutexLocker lock(&m_mutex);
        replaced = visualizerAt(layer);
        if (layer == 0)
            m_stepsLast.reset();
    }
    if (visualizer && visualizer != replaced)
        visualizer->prepare();
    qDebug() << "setVisualizer" << (visualizer ? visualizer->visualizerName() : QStringLiteral("null")) << layer;
    placeVisualizer(visualizer, layer);
    if (layer == 0 && visualizer != replaced)
        emit baseVisualizerChanged(visualizer.get());
}

/// Unless they belong to the picture that runs on.
void zqVisualizationTask::letEffectsGo()
{
    const QMutexLocker lock(&m_mutex);
    if (!m_leaving.isDrawn())
        m_filters->holdEffects(false);
}

void zqVisualizationTask::placeVisualizer(const Visualizer& visualizer, int layer)
{
    // They may be deleted at the end, which the output must not wait for.
    Visualizer replaced;
    Visualizer left;
    const QMutexLocker lock(&m_mutex);
    if (m_leaving.hasLeft)
        left = stopLeaving();
    replaced = visualizerAt(layer);
    zqVisualizer* before = getTopVisualizer();
    if (visualizer)
        m_layers[layer] = visualizer;
    else
        m_layers.erase(layer);
    zqVisualizer* after = getTopVisualizer();
    if (after == before)
        return;

    const bool isLit = m_leaving.visualizer || (before && before->isReady());
    if (layer == 0 && isLit && after && after != m_leaving.visualizer.get() && !after->isReady()) {
        letRunOn(replaced, after);
        return;
    }
    if (before)
        before->stop();
    if (m_leaving.visualizer)
        left = stopLeaving();
    m_filters->holdEffects(false);
    m_renderState.isRendering = true;
    if (after)
        start(after);
}

/// The next one starts behind the picture on the laser, which keeps its effects. That may be an older one, if the one
/// before was never ready.
void zqVisualizationTask::letRunOn(const Visualizer& before, zqVisualizer* next)
{
    const Pace shown = pace();
    if (m_leaving.visualizer)
        before->stop();
    else
        m_leaving.visualizer = before;
    m_filters->holdEffects(true);
    m_renderer.setRate(zqPointRate);
    start(next);
    m_leaving.nextPace = pace();
    setPace(shown);
    m_leaving.since.start();
}

void zqVisualizationTask::start(zqVisualizer* visualizer)
{
    visualizer->setRenderer(&m_renderer);
    visualizer->start();
    const std::shared_ptr<zqSoundData>& sound = m_decoder->isActive() ? m_decoderData : m_liveData;
    if (sound)
        visualizer->updateWith(sound.get(), AudioBlock::Seconds);
}

/// Whoever stops puts the rate back, which may be another one's by now.
zqVisualizationTask::Visualizer zqVisualizationTask::stopLeaving()
{
    const Pace shown = pace();
    const Leaving left = std::exchange(m_leaving, {});
    if (left.visualizer)
        left.visualizer->stop();
    if (left.hasLeft)
        setPace(shown);
    return left.visualizer;
}

/// Task thread. Here and not on the main thread, which may be busy with the window.
void zqVisualizationTask::takeOverWhenReady()
{
    if (!m_leaving.isDrawn())
        return;
    if (!getTopVisualizer()->isReady() && !m_leaving.since.hasExpired(LongestWaitMs))
        return;
    m_leaving.hasLeft = true;
    m_filters->holdEffects(false);
    setPace(m_leaving.nextPace);
    m_renderState.isRendering = true;
    const auto stopIt = [this] {
        Visualizer left;
        const QMutexLocker lock(&m_mutex);
        if (m_leaving.hasLeft) // NOLINT(clang-analyzer-core.NullDereference): it loses sight of `this`
            left = stopLeaving();
    };
    QMetaObject::invokeMethod(&m_mainThread, stopIt, Qt::QueuedConnection);
}

zqVisualizationTask::Pace zqVisualizationTask::pace() const
{
    return {m_renderer.rate(), m_renderer.renderParams()};
}

void zqVisualizationTask::setPace(const Pace& pace)
{
    m_renderer.setRate(pace.rate);
    m_renderer.setRenderParams(&pace.params);
}

zqVisualizationTask::Visualizer zqVisualizationTask::visualizerAt(int layer) const
{
    const auto found = m_layers.find(layer);
    return found != m_layers.end() ? found->second : nullptr;
}

zqVisualizer* zqVisualizationTask::getBaseVisualizer() const
{
    const QMutexLocker lock(&m_mutex);
    return m_stepsLast ? m_stepsLast->get() : visualizerAt(0).get();
}

zqVisualizer* zqVisualizationTask::getTopVisualizer() const
{
    const QMutexLocker lock(&m_mutex);
    return m_layers.empty() ? nullptr : m_layers.rbegin()->second.get();
}

zqVertexFrame zqVisualizationTask::lastLitFrame() const
{
    const QMutexLocker lock(&m_mutex);
    return m_lastLitFrame;
}

zqVisualizer* zqVisualizationTask::drawnVisualizer() const
{
    if (isLogoPlaying())
        return m_logo.get();
    return m_leaving.isDrawn() ? m_leaving.visualizer.get() : getTopVisualizer();
}

bool zqVisualizationTask::isLogoPlaying() const
{
    return m_logo && m_isShowLogo && !m_logo->isFinished();
}

void zqVisualizationTask::setSoundSource(const SoundSource& source)
{
    {
        const QMutexLocker lock(&m_mutex);
        if (m_soundSource.exchange(source) == source)
            return;
    }
    emit soundSourceChanged();
}

void zqVisualizationTask::fillBuffer(zqFrameBuffer* buffer)
{
    const QMutexLocker lock(&m_mutex);
    if (!isLogoPlaying())
        m_logo.reset();
    takeOverWhenReady();
    zqVisualizer* visualizer = drawnVisualizer();
    const bool isWaiting = visualizer && !visualizer->isReady();
    const int fps = isWaiting ? WaitingFps : visualizer ? visualizer->targetFPS() : DefaultFps;

    m_renderState.buffer = buffer;
    m_filters->setFrameModes(0);
    m_renderer.setFrameModes(0);
    if (visualizer && !isWaiting)
        draw(visualizer);
    if (m_renderState.isRendering)
        pushRenderedFrame(visualizer, fps, buffer);
    else
        m_renderer.discardFrame();

    // Content that provides its own points may have had none.
    buffer->commit(buffer->size() == 0 ? m_renderer.rate() / std::max(fps, 1) : 0);
    m_renderState.buffer = nullptr;
}

void zqVisualizationTask::draw(zqVisualizer* visualizer)
{
    m_renderer.loadIdentity();
    m_renderer.loadIdentity3();
    const bool is3d = visualizer->is3d();
    m_renderer.setSceneTurn(is3d ? m_rotY * float(M_PI) : 0, is3d ? m_rotX * float(M_PI) : 0);
    if (is3d) {
        m_renderer.turnScene();
        m_renderer.pushMatrix3();
    }
    visualizer->visit();
    if (is3d)
        m_renderer.popMatrix3();
}

void zqVisualizationTask::pushRenderedFrame(zqVisualizer* visualizer, int fps, zqFrameBuffer* buffer)
{
    m_frame = m_renderer.renderFrame(fps);
    m_filters->setFrameModes(m_renderer.frameModes());

    const bool isFlat = !visualizer || !visualizer->is3d();
    if (isFlat && !(m_renderer.frameModes() & zqRendererOpenlase::Skip3dRotation)) {
        for (zqVertex& point : m_frame)
            m_filters->rotate3dFilter()->process(point);
    }
    m_filters->processEffects(m_frame, m_renderer.passes());
    if (visualizer != m_logo.get())
        rememberIfLit();
    m_filters->processColours(m_frame);
    buffer->pushFrame(m_frame);
}

void zqVisualizationTask::rememberIfLit()
{
    // A burn shows no picture, but a spot that creeps along one.
    if (m_renderer.frameModes() & zqRendererOpenlase::SkipColour)
        return;
    if (std::any_of(m_frame.begin(), m_frame.end(), [](const zqVertex& point) { return !point.isBlank(); }))
        m_lastLitFrame.assign(m_frame.begin(), m_frame.begin() + long(m_frame.size()) / m_renderer.passes());
}

void zqVisualizationTask::onUpdateAudio(const AudioBlock& block)
{
    const QMutexLocker lock(&m_mutex);
    if (!m_liveData)
        return;
    const bool isFilePlaying = m_decoder->isActive();
    // A file that can't be decoded leaves the music to the live input: it must not stand still.
    const bool isHeardByMusic = m_soundSource == LiveInput || !isFilePlaying;
    if (isHeardByMusic) {
        m_liveData->Update(block);
        // Before the automatic gain, which would lift noise until the gate opens.
        const int level = m_liveData->inputLevel();
        if (!isGateOpen(level))
            m_liveData->Update(AudioBlock::EMPTY_AUDIO_BLOCK);
        m_music->setRealSoundLevel(level);
        m_music->updateWith(m_liveData, AudioBlock::Seconds);
    }
    zqVisualizer* visualizer = drawnVisualizer();
    if (visualizer && !isFilePlaying)
        visualizer->updateWith(m_liveData.get(), AudioBlock::Seconds);
}

bool zqVisualizationTask::isGateOpen(int level)
{
    constexpr int HoldBlocks = AudioBlock::BlocksPerSecond;
    if (level >= m_soundLevelGate)
        m_blocksToClose = HoldBlocks;
    else if (m_blocksToClose > 0)
        --m_blocksToClose;
    return m_blocksToClose > 0;
}

void zqVisualizationTask::onUpdateDecoderAudio(const AudioBlock& block)
{
    const QMutexLocker lock(&m_mutex);
    if (!m_decoderData)
        return;
    m_decoderData->Update(block);
    if (m_soundSource == MusicFile) {
        m_music->setRealSoundLevel(m_decoderData->inputLevel());
        m_music->updateWith(m_decoderData, AudioBlock::Seconds);
    }
    if (zqVisualizer* visualizer = drawnVisualizer())
        visualizer->updateWith(m_decoderData.get(), AudioBlock::Seconds);
}
