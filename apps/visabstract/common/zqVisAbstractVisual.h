#pragma once

#include "zqPreviewHelper.h"
#include "zqPreviewSupport.h"
#include "zqRendererOpenlase.h"
#include "zqVAFigure.h"
#include "zqVantrelVisualizer.h"

#include <QMutexLocker>

/// Shows the figure of a generator: hears the music for it, and turns it the other way every few beats.
class zqVisAbstractVisual : public zqVantrelVisualizer, public zqPreviewSupport, protected zqVAPen
{
public:
    zqVisAbstractVisual();

    /// Whether the figure glides to new parameters instead of jumping.
    virtual void setSmoothTransformation(bool isSmooth) = 0;

    void onShouldStart() override;

protected:
    zqVAMoment hear(const zqVABaseData& data);
    virtual void reverse() = 0;

    void drawLine(const std::vector<OLPoint>& line) override;
    /// The same lines as a small picture.
    class Sketch : public zqVAPen
    {
    public:
        void drawLine(const std::vector<OLPoint>& line) override { m_lines.push_back(line); }
        QImage picture() const { return zqPreviewHelper::drawLaserImageFromPolylines(m_lines); }

    private:
        std::vector<std::vector<OLPoint>> m_lines;
    };

private:
    int maxStepForFamily(int) const override { return 1; }
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float durationForStep(int step, int anim, int family) const override;

    int m_signChange = 0; ///< of the last frame; for the task thread alone
    float m_level = 1; ///< what the figure follows, 0 to 1
};

/// The figure of one kind of generator, with the parameters of a model or of a preset file.
template <class Figure> class zqVisAbstractVisualOf : public zqVisAbstractVisual
{
public:
    using Model = typename Figure::Model;
    using Data = decltype(std::declval<Model>().getData());

    QString visualizerName() const override { return Figure::Name; }

    void follow(const Model* model)
    {
        connect(model, &Model::changed, this, [this, model] { updateData(model->getData()); });
        updateData(model->getData());
    }
    /// The file is read at every start; without one nothing is drawn.
    void setPreset(const QString& path) { m_presetPath = path; }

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
        m_figure.draw(data, hear(data.base), *this);
    }

    QString previewPath() const override { return m_presetPath; }
    QImage createPreview() override
    {
        constexpr zqVAMoment SomeWhileLater{1, 0.1f, 50}; // when the figure has left its first, flat pose
        Model preset;
        if (!preset.loadPreset(m_presetPath))
            return {};
        Sketch sketch;
        Figure().draw(preset.getData(), SomeWhileLater, sketch);
        return sketch.picture();
    }

private:
    static constexpr float GlideSeconds = 2;

    void reverse() override { m_figure.reverse(); }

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

    Figure m_figure; ///< for the task thread alone
    QString m_presetPath;
    /// @name Under the mutex
    bool m_isDark = false;
    bool m_isSmooth = false;
    float m_glideSeconds = GlideSeconds; ///< since the last change of the parameters
    Data m_start;
    Data m_target;
    Data m_shown;
};
