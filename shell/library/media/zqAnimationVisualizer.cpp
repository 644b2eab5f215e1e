#include "zqAnimationVisualizer.h"

#include "zqAnimationBpmDrawer.h"
#include "zqRendererOpenlase.h"

#include <QFileInfo>

static constexpr float FramesInTime = 1.05f; ///< a frame is a little shorter than its share of a second

zqAnimationVisualizer::zqAnimationVisualizer(const QString& filePath)
    : m_drawer(new zqAnimationBpmDrawer(filePath, this))
{
    setPosition({1, 1});
}

QString zqAnimationVisualizer::visualizerName() const
{
    return QFileInfo(m_drawer->filePath()).baseName();
}

void zqAnimationVisualizer::prepare()
{
    m_drawer->loadAside();
}

bool zqAnimationVisualizer::isReady() const
{
    return m_drawer->isLoaded();
}

void zqAnimationVisualizer::onShouldStart()
{
    m_drawer->start();
    if (!m_renderer)
        return;
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = params.off_speed = 0.025f;
    params.start_wait = 2;
    params.start_dwell = params.curve_dwell = params.end_dwell = params.end_wait = 1;
    params.corner_dwell = 2;
    params.curve_angle = 0.8660254f;
    params.flatness = 0.00001f;
    params.snap = 0.001f;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE | OL_RENDER_SMOOTH | OL_RENDER_THINNED;
    params.max_framelen = int(float(params.rate) / (float(targetFPS()) * FramesInTime));
    m_renderer->setRenderParams(&params);
}

void zqAnimationVisualizer::onShouldStop()
{
    m_drawer->stop();
}

void zqAnimationVisualizer::draw()
{
    m_drawer->draw(m_renderer);
}

QImage zqAnimationVisualizer::createPreview()
{
    return m_drawer->createPreview();
}

QString zqAnimationVisualizer::previewPath() const
{
    return m_drawer->filePath();
}

void zqAnimationVisualizer::setDirectionCtrl(zqVisDirectionCtrl* directionCtrl)
{
    m_drawer->setDirectionCtrl(directionCtrl);
}
