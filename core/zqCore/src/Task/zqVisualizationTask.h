#pragma once

#include "AudioBlock.h"
#include "zqRendererOpenlase.h"

#include <QObject>
#include <QRecursiveMutex>

#include <atomic>
#include <map>
#include <memory>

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

    zqVisualizationTask(zqMusicManager* music, zqAudioDecoder* decoder, zqSoundDeviceManager* input,
        zqFilterManager* filters, QObject* parent = nullptr);
    ~zqVisualizationTask() override;

    /// Starts the renderer; false when that fails.
    bool load();
    /// Begins and ends listening to the two sound analysers.
    void start();
    void stop();

    /// Main thread. Puts a visualizer on a layer, null clears the layer; the highest one is drawn and 0 is the base.
    /// The visualizer prepares itself first, then the change waits for the frame under way. Not owned: it must live
    /// while it is placed. Never call this while holding a visualizer's lock.
    void setVisualizer(zqVisualizer* visualizer, int layer);
    zqVisualizer* getBaseVisualizer() const;
    /// The visualizer that is drawn, the logo aside.
    zqVisualizer* getTopVisualizer() const;

    /// The last picture that was on the laser before it went dark, drawn once and as the content draws it. Empty before
    /// there was one; the logo doesn't count.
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

private:
    zqVisualizer* visualizerAt(int layer) const;
    zqVisualizer* drawnVisualizer() const;
    bool isLogoPlaying() const;
    bool isGateOpen(int level);
    void placeVisualizer(zqVisualizer* visualizer, int layer);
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
    std::map<int, zqVisualizer*> m_layers;
    std::unique_ptr<zqStartupLogo> m_logo; ///< null once it has played
    std::shared_ptr<zqSoundData> m_liveData;
    std::shared_ptr<zqSoundData> m_decoderData;
    std::atomic<SoundSource> m_soundSource{LiveInput};
    std::atomic<int> m_soundLevelGate{0};
    int m_blocksToClose = 0; ///< of the gate
    std::atomic<bool> m_isShowLogo{true};
    std::atomic<float> m_rotX{0};
    std::atomic<float> m_rotY{0};
};
