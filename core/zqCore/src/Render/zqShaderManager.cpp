#include "zqShaderManager.h"

#include "openlase.h"
#include "zqShader.h"

void zqShaderManager::pushPixelShader(zqShader* shader)
{
    m_pixel.push_back(shader);
    installTop();
}

void zqShaderManager::popPixelShader()
{
    if (!m_pixel.empty())
        m_pixel.pop_back();
    installTop();
}

void zqShaderManager::installTop() const
{
    zqShader* shader = m_pixel.empty() ? nullptr : m_pixel.back();
    if (!shader) {
        olSetPixelShader({});
        return;
    }
    const auto run = [](void* context, float* x, float* y, uint32_t* color) {
        static_cast<zqShader*>(context)->ShaderFunc(x, y, color);
    };
    olSetPixelShader({run, shader});
}
