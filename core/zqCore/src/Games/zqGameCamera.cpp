#include "zqGameCamera.h"

#include "zqRendererOpenlase.h"

zqGameCamera::zqGameCamera(zqRendererOpenlase* renderer, zqVec2 centre, float zoom, float turn)
    : m_renderer(renderer)
{
    m_renderer->pushMatrix();
    m_renderer->rotate(-turn);
    m_renderer->scale(zoom, zoom);
    m_renderer->translate(-centre.x, -centre.y);
}

zqGameCamera::~zqGameCamera()
{
    m_renderer->popMatrix();
}
