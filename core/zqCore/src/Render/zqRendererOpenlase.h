#pragma once

#include "openlase.h"
#include "zqAbstractRenderer.h"
#include "zqShaderManager.h"
#include "zqVertexFrame.h"

#include <atomic>
#include <random>

/// The drawing interface of all content. Coordinates run from -1 to 1, y up; colours are 0xRRGGBB, 0 is dark.
/// Everything is called on the task thread, inside `draw`.
class zqRendererOpenlase : public zqAbstractRenderer
{
public:
    /// What the output stages leave out for the frame being drawn.
    enum FrameMode
    {
        SkipGeometry = 1, ///< data filter, flip, scale, shift, keystone
        SkipStillDimming = 2, ///< the dimming of a beam that stands still
        SkipSpeedLimit = 4,
        SkipColour = 8, ///< hue, colour balance, TTL, colour curve, colour filter, power
        Skip3dRotation = 16,
    };

    ~zqRendererOpenlase() override;

    /// Starts the rendering library; false when that fails.
    bool init();

    /// @name Strokes
    /// Mode 0 is a line strip, 1 a Bezier strip (a start, then three points a segment), 2 single points.
    void begin(int mode);
    /// Adds the point `repeat` times: repeats hold the beam there. 0 or less adds nothing.
    void vertex(float x, float y, unsigned color, int repeat = 1);
    /// The same through the 3D matrix and then the 2D one.
    void vertex3(float x, float y, float z, unsigned color, int repeat = 1);
    void end();

    /// @name Shapes, each a stroke of its own
    void line(float x1, float y1, float x2, float y2, unsigned color);
    /// Outline from (x, y) of size w x h, with dwell points at the corners.
    void rect(float x, float y, float w, float h, unsigned color);
    void dot(float x, float y, int points, unsigned color);
    /// Single points at random places within x +- spread, y +- spread.
    void drawPoints(float x, float y, unsigned color, int count, float spread);
    /// n = max(pointsPerUnit x radius, minPoints) steps; `overlap` dark steps before and after.
    void drawCircle(float x, float y, float radius, unsigned color, float startAngle = 0, int minPoints = 8,
        int pointsPerUnit = 64, int overlap = 1);

    /// @name 2D matrices; a positive rotation turns clockwise
    void loadIdentity();
    void pushMatrix();
    void popMatrix();
    void translate(float x, float y);
    void scale(float x, float y);
    void rotate(float radians);
    /// A row-major 3 x 3 matrix, multiplied on the right.
    void multMatrix(const float* m);

    /// @name 3D matrices; a positive rotation turns counter-clockwise
    void loadIdentity3();
    void pushMatrix3();
    void popMatrix3();
    void translate3(float x, float y, float z);
    void scale3(float x, float y, float z);
    void rotate3X(float radians);
    void rotate3Y(float radians);
    void rotate3Z(float radians);
    void frustum(float left, float right, float bottom, float top, float near, float far);
    void transformVertex3(float* x, float* y, float* z);
    /// The user's rotation of scenes, in radians. The task turns the scene before it is drawn; content with a camera
    /// turns it behind that, see `SceneCamera`.
    void setSceneTurn(float aboutX, float aboutY);
    void turnScene();

    /// @name Colour multiplier
    void multColor(unsigned color);
    void pushColor();
    void popColor();

    zqShaderManager& shaders() { return m_shaders; }

    /// @name How the strokes drawn from now on become points
    void setRenderParams(const OLRenderParams* params);
    OLRenderParams renderParams() const;
    void setRenderParamsQuality();
    void setRenderParamsBezier();
    void setRenderParamsRaw();
    void setRenderParamsSpeed();
    /// For games: many small figures in a frame of a 30th of a second, corners sharp by themselves.
    void setRenderParamsGame();
    /// For texts and what users draw: the same with shorter waits, as many short strokes lie close together.
    void setRenderParamsWriting();

    /// FrameMode bits for the frame being drawn; the task clears them before each draw.
    void setFrameModes(int modes) { m_frameModes = modes; }
    int frameModes() const { return m_frameModes; }

    /// Renders what was drawn for the given frame rate and keeps the result.
    const zqVertexFrame& renderFrame(int fps);
    /// Forgets what was drawn, when somebody else provides the frame.
    void discardFrame();
    /// Duration of the last rendered frame in seconds: the time step of everything that moves in `draw`.
    /// 1 / 30 before the first frame, never 0.
    float getLastFrameDeltaSeconds() const { return m_lastFrameSeconds; }
    /// How often that frame shows the drawing, if it is a short one: each time takes the same part of its points.
    int passes() const { return olGetRenderedPasses(); }

private:
    zqShaderManager m_shaders;
    int m_frameModes = 0;
    float m_sceneTurnX = 0; ///< radians
    float m_sceneTurnY = 0;
    std::atomic<float> m_lastFrameSeconds{1.0f / 30};
    std::minstd_rand m_random;
    zqVertexFrame m_frame;
};
