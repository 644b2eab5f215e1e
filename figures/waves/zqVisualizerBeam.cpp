#include "zqVisualizerBeam.h"

#include "zqRendererOpenlase.h"

zqVisualizerBeam::zqVisualizerBeam()
{
    setPosition({1, 1});
}

void zqVisualizerBeam::setBeamRenderParams()
{
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = params.off_speed = 0.04f;
    params.start_wait = 3;
    params.end_wait = 2;
    params.curve_angle = 0.866158f;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
    m_renderer->setRenderParams(&params);
}
