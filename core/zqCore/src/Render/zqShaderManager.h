#pragma once

#include <vector>

class zqShader;

/// One stack of shaders for each place in the renderer; the top one is in force. Shaders are not owned.
/// A null shader rests its place until it is popped.
class zqShaderManager
{
public:
    /// Before the matrices.
    void pushVertextPreShader(zqShader* shader);
    void popVertextPreShader();
    /// After the matrices.
    void pushVertextShader(zqShader* shader);
    void popVertextShader();
    /// On every rendered lit point of the strokes drawn meanwhile.
    void pushPixelShader(zqShader* shader);
    void popPixelShader();

private:
    std::vector<zqShader*> m_vertexPre;
    std::vector<zqShader*> m_vertex;
    std::vector<zqShader*> m_pixel;
};
