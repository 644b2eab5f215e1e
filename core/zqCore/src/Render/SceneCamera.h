#pragma once

class zqRendererOpenlase;

/// Looks at a scene round the origin from in front, as long as it exists. The user's rotation turns the scene, not its
/// picture; that of flat content turns like a sheet.
class SceneCamera
{
public:
    /// What lies in the middle shows at scale / distance of its size; what is nearer, with a larger z, shows larger.
    explicit SceneCamera(zqRendererOpenlase* renderer, float scale = 1.7f, float distance = 2);
    ~SceneCamera();
    SceneCamera(const SceneCamera&) = delete;
    SceneCamera& operator=(const SceneCamera&) = delete;

    /// The scale that lets the picture show an angle of so many degrees.
    static float scaleForView(float degrees);

private:
    zqRendererOpenlase* m_renderer;
};
