#include "SceneCamera.h"

#include "zqRendererOpenlase.h"

#include <cmath>

SceneCamera::SceneCamera(zqRendererOpenlase* renderer, float scale, float distance)
    : m_renderer(renderer)
{
    m_renderer->pushMatrix3();
    m_renderer->loadIdentity3();
    m_renderer->scale3(scale, scale, scale);
    m_renderer->frustum(-1, 1, -1, 1, 1, 10);
    m_renderer->translate3(0, 0, -distance);
    m_renderer->turnScene();
}

SceneCamera::~SceneCamera()
{
    m_renderer->popMatrix3();
}

float SceneCamera::scaleForView(float degrees)
{
    return 1 / std::tan(degrees * float(M_PI) / 360);
}
