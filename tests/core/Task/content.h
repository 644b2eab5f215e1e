#pragma once

#include "zqRendererOpenlase.h"
#include "zqVisualizer.h"

#include <QStringList>

#include <atomic>
#include <functional>

/// A visualizer that writes down what happens to it and draws what a test wants, a red line by default.
class TestVisualizer : public zqVisualizer
{
public:
    explicit TestVisualizer(const QString& name = "test")
        : m_name(name)
    {
        setPosition({1, 1});
    }

    QString visualizerName() const override { return m_name; }
    int targetFPS() const override { return 50; }
    void prepare() override { log << "prepare"; }
    void onShouldStart() override { log << "start"; }
    void onShouldStop() override { log << "stop"; }
    void onUpdate(zqSoundData* data, float) override
    {
        if (onSound)
            onSound(data);
        ++soundBlocks;
    }
    void draw() override
    {
        ++frames;
        if (onDraw)
            onDraw(m_renderer);
        else
            m_renderer->line(-0.5f, 0.25f, 0.5f, 0.25f, 0xFF0000);
    }
    void set3d() { m_is3d = true; }

    QStringList log;
    std::function<void(zqRendererOpenlase*)> onDraw;
    std::function<void(zqSoundData*)> onSound;
    std::atomic<int> frames{0};
    std::atomic<int> soundBlocks{0};

private:
    QString m_name;
};
