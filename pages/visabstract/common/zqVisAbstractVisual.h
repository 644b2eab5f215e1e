#pragma once

#include "zqPreviewHelper.h"
#include "zqPreviewSupport.h"
#include "zqRendererOpenlase.h"
#include "zqVAFigure.h"
#include "zqVantrelVisualizer.h"

#include <QMutexLocker>

/// Shows the figure of a generator: hears the music for it, and tells it every few beats.
class zqVisAbstractVisual : public zqVantrelVisualizer, public zqPreviewSupport, protected zqVAPen
{
public:
    explicit zqVisAbstractVisual(size_t beatLists);

    /// Whether the figure glides to new parameters instead of jumping.
    virtual void setSmoothTransformation(bool isSmooth) = 0;
    /// Ends a glide at once.
    virtual void settle() = 0;

protected:
    zqVAMoment hear();
    /// @name The lists of beat steps that the parameters have
    virtual int beatStep(int list) const = 0;
    virtual void onBeats(int list) = 0;

    void drawLine(const std::vector<OLPoint>& line) override;
    /// The same lines as a small picture.
    class Sketch : public zqVAPen
    {
    public:
        void drawLine(const std::vector<OLPoint>& line) override { m_lines.push_back(line); }
        void clear() { m_lines.clear(); }
        QImage picture() const { return zqPreviewHelper::drawLaserImageFromPolylines(m_lines); }

    private:
        std::vector<std::vector<OLPoint>> m_lines;
    };

private:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;

    float m_level = 0; ///< what the figure follows, 0 to 1
};

/// The figure of one kind of generator, with the parameters of a model or of a preset file.
template <class Figure> class zqVisAbstractVisualOf : public zqVisAbstractVisual
{
public:
    using Model = typename Figure::Model;
    using Data = decltype(std::declval<Model>().getData());

    zqVisAbstractVisualOf()
        : zqVisAbstractVisual(beatSteps(Data()).size())
    {
    }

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
        arrive();
    }
    void settle() override
    {
        const QMutexLocker lock(&m_mutex);
        arrive();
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
        m_beatSteps = beatSteps(data);
        m_figure.draw(data, hear(), *this);
    }

    QString previewPath() const override { return m_presetPath; }
    QImage createPreview() override
    {
        // After a while the figure has left its first, flat pose, and its trails are long.
        constexpr int Frames = 30;
        constexpr zqVAMoment Moment{1, 0.1f, 1.7f};
        Model preset;
        if (!preset.loadPreset(m_presetPath))
            return {};
        Figure figure;
        Sketch sketch;
        for (int i = 0; i < Frames; ++i) {
            sketch.clear();
            figure.draw(preset.getData(), Moment, sketch);
        }
        return sketch.picture();
    }

private:
    static constexpr float GlideSeconds = 2;

    int beatStep(int list) const override { return m_beatSteps[list]; }
    void onBeats(int list) override { m_figure.onBeats(list); }

    void updateData(const Data& data)
    {
        const QMutexLocker lock(&m_mutex);
        m_target = data;
        m_start = m_shown;
        m_glideSeconds = 0;
        if (!m_isSmooth)
            arrive();
    }
    void arrive()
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
            arrive();
    }

    /// @name For the task thread alone
    Figure m_figure;
    decltype(beatSteps(Data())) m_beatSteps{}; ///< of the last frame

    QString m_presetPath;
    /// @name Under the mutex
    bool m_isDark = false;
    bool m_isSmooth = false;
    float m_glideSeconds = GlideSeconds; ///< since the last change of the parameters
    Data m_start;
    Data m_target;
    Data m_shown;
};
