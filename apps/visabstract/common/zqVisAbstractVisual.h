#pragma once

#include "zqAnimatedAngle.h"
#include "zqRendererOpenlase.h"
#include "zqVAColors.h"
#include "zqVAData.h"
#include "zqVASpeed.h"
#include "zqVantrelVisualizer.h"

#include <QMutexLocker>

#include <algorithm>

/// What the figures of all generators have in common: angles that turn all the time, with the beat where they are
/// linked to it, and that go the other way every few beats; the loudness of the music; the colours.
class zqVisAbstractVisual : public zqVantrelVisualizer
{
public:
    /// Whether the figure glides to new parameters instead of jumping.
    virtual void setSmoothTransformation(bool isSmooth) = 0;

    void onShouldStart() override;

protected:
    explicit zqVisAbstractVisual(int angleCount);

    /// Hears the music. Once a frame, before anything below.
    void startFrame(const zqVABaseData& data);
    /// Turns an angle by the way of one frame.
    void turn(zqAnimatedAngle& angle, const zqVASpeed& speed) const;
    /// The size of what the music scales. It never shrinks to a single bright spot.
    float loudness(bool isLinked) const;
    /// `beatHue` is the hue that turns with the beat, in radians.
    zqVAColors colors(float beatHue = 0) const;

    std::vector<zqAnimatedAngle> m_angles;

private:
    int maxStepForFamily(int) const override { return 1; }
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float durationForStep(int step, int anim, int family) const override;

    zqVABaseData m_data; ///< of the last frame; for the task thread alone
    float m_level = 0; ///< of the music beside its loudest within a second, 0 to 1
    float m_loudness = 0; ///< the same as the user wants it treated
    float m_beatStep = 0; ///< radians a frame
    float m_pace = 1; ///< length of the frame by that of a usual one
};

/// Follows the parameters of a model, or plays a preset file. `Model::getData` gives the record that is drawn.
template <class ModelType> class zqVisAbstractVisualOf : public zqVisAbstractVisual
{
public:
    using Model = ModelType;
    using Data = decltype(std::declval<Model>().getData());

    /// The file is read at every start; without one nothing is drawn.
    void setPreset(const QString& path) { m_presetPath = path; }
    void follow(const Model* model)
    {
        connect(model, &Model::changed, this, [this, model] { updateData(model->getData()); });
        updateData(model->getData());
    }

    void setSmoothTransformation(bool isSmooth) override
    {
        const QMutexLocker lock(&m_mutex);
        m_isSmooth = isSmooth;
        settle();
    }

    void prepare() override
    {
        if (m_presetPath.isEmpty())
            return;
        Model preset;
        const bool isLoaded = preset.loadPreset(m_presetPath);
        updateData(preset.getData());
        const QMutexLocker lock(&m_mutex);
        m_isDark = !isLoaded;
    }

    void draw() override
    {
        Data data;
        {
            const QMutexLocker lock(&m_mutex);
            if (m_isDark)
                return;
            glide(m_renderer->getLastFrameDeltaSeconds());
            data = m_shown;
        }
        startFrame(data.base);
        drawFigure(data);
    }

protected:
    using zqVisAbstractVisual::zqVisAbstractVisual;

    virtual void drawFigure(const Data& data) = 0;

private:
    static constexpr float GlideSeconds = 2;

    void updateData(const Data& data)
    {
        const QMutexLocker lock(&m_mutex);
        m_target = data;
        m_start = m_shown;
        m_glideSeconds = 0;
        if (!m_isSmooth)
            settle();
    }
    void settle()
    {
        m_shown = m_target;
        m_glideSeconds = GlideSeconds;
    }
    void glide(float seconds)
    {
        if (m_glideSeconds >= GlideSeconds)
            return;
        m_glideSeconds += seconds;
        if (m_glideSeconds < GlideSeconds)
            m_shown = adjusted(m_start, m_target, m_glideSeconds / GlideSeconds);
        else
            settle();
    }

    QString m_presetPath;
    bool m_isDark = false;
    bool m_isSmooth = false;
    float m_glideSeconds = GlideSeconds; ///< since the last change of the parameters
    Data m_start;
    Data m_target;
    Data m_shown;
};
