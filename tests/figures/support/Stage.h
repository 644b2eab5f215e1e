#pragma once

#include "SyntheticMusic.h"
#include "zqAnimationBpmDelegator.h"
#include "zqCore.h"
#include "zqFrameBuffer.h"
#include "zqVec2.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QCoreApplication>
#include <QDir>
#include <QThread>
#include <QThreadPool>

#include <functional>

/// Shows visualizers on the real road, frame by frame, while a dance track plays in stereo.
class Stage
{
public:
    Stage()
    {
        core->setStorageDir(QDir::tempPath());
        if (!core->initialize())
            qFatal("The core can't start");
        core->task()->setIsShowLogo(false);
    }
    ~Stage() { core->task()->setVisualizer(nullptr, 0); }

    void show(std::unique_ptr<zqVisualizer> visualizer)
    {
        core->task()->setVisualizer(nullptr, 0); // or the one before would run on until this one is ready
        core->task()->setVisualizer(visualizer.get(), 0);
        // A file is read on another thread, and its pace is set by way of the event loop.
        QThreadPool::globalInstance()->waitForDone();
        for (QObject* player : visualizer->children())
            QCoreApplication::sendPostedEvents(player, QEvent::MetaCall);
        for (int ms = 0; ms < MaxLoadMs && !visualizer->isReady(); ++ms)
            QThread::msleep(1); // the scripts of games load on a thread of their own
        m_pacers = visualizer->findChildren<zqAnimationBpmDelegator*>();
        m_visualizer = std::move(visualizer);
    }
    /// The same with a new one.
    template <class Visualizer, class... Arguments> Visualizer& show(Arguments&&... arguments)
    {
        auto visualizer = std::make_unique<Visualizer>(std::forward<Arguments>(arguments)...);
        Visualizer& shown = *visualizer;
        show(std::move(visualizer));
        return shown;
    }

    /// Plays the music up to the next frame and draws it.
    const zqVertexFrame& nextFrame()
    {
        for (; m_heard <= m_seconds; m_heard += 1.0 / AudioBlock::BlocksPerSecond)
            if (hasSound)
                core->task()->onUpdateAudio(nextBlock());
        core->task()->fillBuffer(&m_buffer);
        m_frame.resize(m_buffer.getAvailable());
        m_buffer.get(m_frame.data(), unsigned(m_frame.size()));
        m_seconds += double(m_frame.size()) / core->task()->renderer()->rate();
        // Media files are paced by the event loop's timers; here the stage's own clock does it.
        for (; m_paced <= m_seconds; m_paced += PacerTick)
            for (zqAnimationBpmDelegator* pacer : qAsConst(m_pacers))
                pacer->onTimerUpdate();
        if (onFrame)
            onFrame(m_frame);
        return m_frame;
    }

    /// Lets the show run on; returns its last frame.
    const zqVertexFrame& play(double seconds)
    {
        const double end = m_seconds + seconds;
        while (m_seconds < end)
            nextFrame();
        return m_frame;
    }

    double seconds() const { return m_seconds; }

    std::unique_ptr<zqCore> core{zqCore::create(nullptr)};
    SyntheticMusic music;
    bool hasSound = true; ///< false as before the first sound block of a session
    /// Replaces the music: left and right at a time in seconds.
    std::function<zqVec2(double)> tone;
    std::function<void(const zqVertexFrame&)> onFrame;

private:
    const AudioBlock& nextBlock()
    {
        constexpr int Hop = AudioBlock::HopFrames;
        constexpr int RightDelay = 60; // samples, as from a wide room
        const AudioBlock& mono = music.next();
        std::copy(m_block.samples.begin() + 2 * Hop, m_block.samples.end(), m_block.samples.begin());
        for (int i = Hop; i < AudioBlock::Frames; ++i) {
            const zqVec2 sample = tone ? tone(double(m_samples++) / AudioBlock::SampleRate)
                                       : zqVec2(mono.samples[2 * i], mono.samples[2 * (i - RightDelay)]);
            m_block.samples[2 * i] = sample.x;
            m_block.samples[2 * i + 1] = sample.y;
        }
        return m_block;
    }

    static constexpr int MaxLoadMs = 10000;
    std::unique_ptr<zqVisualizer> m_visualizer;
    AudioBlock m_block;
    long m_samples = 0;
    zqFrameBuffer m_buffer;
    zqVertexFrame m_frame;
    double m_seconds = 0;
    double m_heard = 0;
    static constexpr double PacerTick = 0.016; ///< seconds
    QList<zqAnimationBpmDelegator*> m_pacers;
    double m_paced = 0;
};
