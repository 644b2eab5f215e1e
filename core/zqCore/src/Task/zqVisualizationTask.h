#pragma once

#include "AudioBlock.h"
#include "zqRendererOpenlase.h"

#include <QElapsedTimer>
#include <QObject>
#include <QPointer>
#include <QRecursiveMutex>

#include <atomic>
#include <map>
#include <memory>
#include <optional>

class zqAudioDecoder;
class zqFilterManager;
class zqFrameBuffer;
class zqMusicManager;
class zqSoundData;
class zqSoundDeviceManager;
class zqStartupLogo;
class zqVisualizer;

/// Draws the active content on the task thread whenever an output buffer wants a frame, and feeds it the music.
class zqVisualizationTask : public QObject
{
    Q_OBJECT
public:
    enum SoundSource
    {
        LiveInput = 0,
        MusicFile = 1
    };
    Q_ENUM(SoundSource)

    /// What a visualizer may change while it draws a frame.
    struct RenderState
    {
        /// Cleared by a visualizer that pushes its own points into the buffer; then no frame is rendered until
        /// another visualizer starts.
        bool isRendering = true;
        zqFrameBuffer* buffer = nullptr; ///< of the frame under way
    };

    /// One step or click, which may put several pictures on the base layer while it lives. Only the last one comes on
    /// the laser, when the outermost ends; the picture before runs on until then. Main thread.
    class Step
    {
    public:
        explicit Step(zqVisualizationTask* task);
        ~Step();
        Q_DISABLE_COPY_MOVE(Step)

    private:
        QPointer<zqVisualizationTask> m_task;
    };

    zqVisualizationTask(zqMusicManager* music, zqAudioDecoder* decoder, zqSoundDeviceManager* input,
        zqFilterManager* filters, QObject* parent = nullptr);
    ~zqVisualizationTask() override;

    /// Starts the renderer; false when that fails.
    [[nodiscard]] bool load();
    /// Begins and ends listening to the two sound analysers.
    void start();
    void stop();

    /// Main thread. Puts a visualizer on a layer, null clears the layer; the highest one is drawn and 0 is the base.
    /// The visualizer prepares itself first, then the change waits for the frame under way. On the base layer the
    /// picture before runs on until the new one is ready, a second at most. Never call this while holding a
    /// visualizer's lock.
    void setVisualizer(const std::shared_ptr<zqVisualizer>& visualizer, int layer);
    /// The same with one that lives until null has taken its place, or `clearBase` was called.
    void setVisualizer(zqVisualizer* visualizer, int layer);
    /// Main thread. Takes whatever the base layer shows off the laser at once, also within a step.
    void clearBase();
    /// What was put there last, even if it isn't on the laser yet.
    zqVisualizer* getBaseVisualizer() const;
    /// The visualizer that is drawn, the logo aside.
    zqVisualizer* getTopVisualizer() const;

    /// The last picture that was on the laser before it went dark, drawn once, with the user's effects and without the
    /// output's colours. Empty before there was one; the logo doesn't count.
    zqVertexFrame lastLitFrame() const;

    /// Steers what the music manager hears. The drawn visualizer hears the live input unless a file plays.
    void setSoundSource(const SoundSource& source);
    SoundSource soundSource() const { return m_soundSource; }
    /// What stays below this input level (0 to 100) counts as silence. The gate closes a second after the last sound.
    void setSoundLevelGate(int level) { m_soundLevelGate = level; }
    void setIsShowLogo(bool show) { m_isShowLogo = show; }

    /// View of 3D visualizers in half turns, about the vertical and the horizontal axis.
    void setRotX(float halfTurns) { m_rotX = halfTurns; }
    void setRotY(float halfTurns) { m_rotY = halfTurns; }

    RenderState* renderState() { return &m_renderState; }
    zqRendererOpenlase* renderer() { return &m_renderer; }

public slots:
    /// Task thread: draws one frame into the buffer and commits it.
    void fillBuffer(zqFrameBuffer* buffer);
    void onUpdateAudio(const AudioBlock& block);
    void onUpdateDecoderAudio(const AudioBlock& block);

signals:
    void baseVisualizerChanged(zqVisualizer* visualizer);
    void soundSourceChanged();

private:
    using Visualizer = std::shared_ptr<zqVisualizer>;
    /// How fast the points come, and how strokes become points.
    struct Pace
    {
        int rate = 0;
        OLRenderParams params;
    };
    /// The picture that runs on until the one in its place is ready; then the main thread stops it.
    struct Leaving
    {
        bool isDrawn() const { return visualizer && !hasLeft; }

        Visualizer visualizer;
        bool hasLeft = false; ///< and is still to be stopped
        Pace nextPace; ///< of the one that waits
        QElapsedTimer since;
    };

    Visualizer visualizerAt(int layer) const;
    zqVisualizer* drawnVisualizer() const;
    bool isLogoPlaying() const;
    bool isGateOpen(int level);
    void change(const Visualizer& visualizer, int layer);
    void letEffectsGo();
    void placeVisualizer(const Visualizer& visualizer, int layer);
    void letRunOn(const Visualizer& before, zqVisualizer* next);
    void start(zqVisualizer* visualizer);
    Visualizer stopLeaving();
    void takeOverWhenReady();
    Pace pace() const;
    void setPace(const Pace& pace);
    void draw(zqVisualizer* visualizer);
    void rememberIfLit();
    void pushRenderedFrame(zqVisualizer* visualizer, int fps, zqFrameBuffer* buffer);

    /// Held while a frame is drawn or a sound block is analysed.
    mutable QRecursiveMutex m_mutex;
    zqMusicManager* m_music = nullptr;
    zqAudioDecoder* m_decoder = nullptr;
    zqSoundDeviceManager* m_input = nullptr;
    zqFilterManager* m_filters = nullptr;
    zqRendererOpenlase m_renderer;
    RenderState m_renderState;
    zqVertexFrame m_frame;
    zqVertexFrame m_lastLitFrame;
    std::map<int, Visualizer> m_layers;
    int m_openSteps = 0; ///< main thread
    std::optional<Visualizer> m_stepsLast; ///< put on the base layer by the step under way
    Leaving m_leaving;
    std::unique_ptr<zqStartupLogo> m_logo; ///< null once it has played
    std::shared_ptr<zqSoundData> m_liveData;
    std::shared_ptr<zqSoundData> m_decoderData;
    std::atomic<SoundSource> m_soundSource{LiveInput};
    std::atomic<int> m_soundLevelGate{0};
    int m_blocksToClose = 0; ///< of the gate
    std::atomic<bool> m_isShowLogo{true};
    std::atomic<float> m_rotX{0};
    std::atomic<float> m_rotY{0};
    QObject m_mainThread; ///< receives what is queued to it
};
