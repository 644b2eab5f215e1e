#include "zqShaderManager.h"

#include "openlase.h"
#include "zqShader.h"

namespace {

using Install = void (*)(OLShader);

void installTop(const std::vector<zqShader*>& stack, Install install)
{
    zqShader* shader = stack.empty() ? nullptr : stack.back();
    if (!shader) {
        install({});
        return;
    }
    const auto run = [](void* context, float* x, float* y, uint32_t* color) {
        static_cast<zqShader*>(context)->ShaderFunc(x, y, color);
    };
    install({run, shader});
}

void push(std::vector<zqShader*>& stack, zqShader* shader, Install install)
{
    stack.push_back(shader);
    installTop(stack, install);
}

void pop(std::vector<zqShader*>& stack, Install install)
{
    if (!stack.empty())
        stack.pop_back();
    installTop(stack, install);
}

} // namespace

void zqShaderManager::pushVertextPreShader(zqShader* shader)
{
    push(m_vertexPre, shader, olSetVertexPreShader);
}
void zqShaderManager::popVertextPreShader()
{
    pop(m_vertexPre, olSetVertexPreShader);
}
void zqShaderManager::pushVertextShader(zqShader* shader)
{
    push(m_vertex, shader, olSetVertexShader);
}
void zqShaderManager::popVertextShader()
{
    pop(m_vertex, olSetVertexShader);
}
void zqShaderManager::pushPixelShader(zqShader* shader)
{
    push(m_pixel, shader, olSetPixelShader);
}
void zqShaderManager::popPixelShader()
{
    pop(m_pixel, olSetPixelShader);
}
