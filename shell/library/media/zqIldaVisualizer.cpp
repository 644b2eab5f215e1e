#include "zqIldaVisualizer.h"

#include "zqIldaObject.h"
#include "zqRendererOpenlase.h"

#include <QFileInfo>

zqIldaVisualizer::zqIldaVisualizer(const QString& filePath)
    : m_ilda(new zqIldaObject(filePath, this))
{
    m_isMusicAware = false;
    setPosition({1, 1});
}

QString zqIldaVisualizer::visualizerName() const
{
    return "Ilda " + QFileInfo(m_ilda->filePath()).baseName();
}

void zqIldaVisualizer::prepare()
{
    m_ilda->loadAside();
}

bool zqIldaVisualizer::isReady() const
{
    return m_ilda->isLoaded();
}

void zqIldaVisualizer::onShouldStart()
{
    m_ilda->start();
    if (!m_renderer)
        return;
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = params.off_speed = 1.0f / 30;
    params.start_wait = 8;
    params.start_dwell = params.end_dwell = 2;
    params.corner_dwell = 1; // along curves the show's own points are close enough
    params.end_wait = 4;
    params.curve_angle = 0.866158f;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
    params.min_length = -1;
    params.max_framelen = params.rate / 30 - 2;
    m_renderer->setRenderParams(&params);
}

void zqIldaVisualizer::onShouldStop()
{
    m_ilda->stop();
}

void zqIldaVisualizer::draw()
{
    m_ilda->draw(m_renderer);
}

int zqIldaVisualizer::frameSize() const
{
    return m_ilda->frameSize();
}

QImage zqIldaVisualizer::createPreview()
{
    return m_ilda->getScreenshot();
}

QString zqIldaVisualizer::previewPath() const
{
    return m_ilda->filePath();
}

void zqIldaVisualizer::setBaseFrameDuration(double frameDurationMs)
{
    m_ilda->setBaseFrameDuration(frameDurationMs);
}

void zqIldaVisualizer::setDirectionCtrl(zqVisDirectionCtrl* directionCtrl)
{
    m_ilda->setDirectionCtrl(directionCtrl);
}
