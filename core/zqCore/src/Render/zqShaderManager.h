#pragma once

#include <vector>

class zqShader;

/// A stack of shaders for every rendered lit point of the strokes drawn meanwhile; the top one is in force. Shaders are
/// not owned. A null shader rests those below until it is popped.
class zqShaderManager
{
public:
    void pushPixelShader(zqShader* shader);
    void popPixelShader();

private:
    void installTop() const;

    std::vector<zqShader*> m_pixel;
};
