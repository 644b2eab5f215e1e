#pragma once

#include "openlase.h"
#include "zqPointRate.h"
#include "zqVisualizer.h"

#include <atomic>
#include <deque>
#include <vector>

class zqFrameBuffer;

/// Base of what engraves: passes its content once with a slow beam at full power, and shows it as a preview before.
/// The page reads state, progress and estimate whenever it likes: nothing is announced.
class zqBurner : public zqVisualizer
{
public:
    enum State
    {
        Idle, ///< the preview shows
        Running,
        Paused ///< a dim spot marks where the burn goes on
    };

    zqBurner();

    State state() const { return m_state; }
    /// How much of the burn is done, 0 to 1. After its end it stays until something else happens.
    float progress() const { return m_progress; }
    /// Seconds that the whole burn takes at these speeds; 0 when there is nothing to burn.
    float estimate() const { return m_estimate; }

    /// From the start; without content nothing begins.
    void beginBurn();
    void cancelBurn();
    void pauseBurn();
    /// Pauses a burn whose output went dark, and with it lost the points that waited there: they come once more.
    void loseOutput();
    void resumeBurn();
    /// From 0 to 1 each; what the second one is for depends on the content.
    void setSpeeds(float first, float second);

    int targetFPS() const final { return 100; }
    /// Whoever shows the burner anew, or takes it off the laser, ends the burn.
    void onShouldStart() override { cancelBurn(); }
    void onShouldStop() override { cancelBurn(); }
    void draw() final;

protected:
    static constexpr size_t FramePoints = 400; ///< of a burn
    static constexpr double PointsPerSecond = zqPointRate;
    static constexpr unsigned MarkerColor = 0x001E00; ///< shows a place and is too dim to burn it

    /// @name What a kind of content fills in; each is called under the visualizer's mutex
    /// Back to the first point.
    virtual void rewind() = 0;
    /// Adds the next points, as they go to the laser, until there are `FramePoints` or a few more. False when the
    /// content's last point is among them.
    virtual bool burn(std::vector<OLPoint>& points) = 0;
    /// From 0 to 1.
    virtual float burntPart() const = 0;
    /// What the progress shows once all is burned.
    virtual float finalProgress() const { return 1; }
    /// At these speeds; 0 when there is nothing to burn.
    virtual float secondsToBurn() const = 0;
    /// Draws what will be burned, while no burn runs, with render parameters of its own choice. The beam has its usual
    /// dimming and speed. It shines on the material, so it has to be dim: with that light a burn would take long.
    virtual void preview() = 0;

    /// Lets `change` replace the content, under the mutex and from any thread. A burn of the old one ends.
    template <typename Change> void changeContent(Change change)
    {
        const QMutexLocker lock(&m_mutex);
        endBurn();
        change();
        m_estimate = secondsToBurn();
    }

    float firstSpeed() const { return m_speeds[0]; }
    float slowSpeed() const { return std::min(m_speeds[0], m_speeds[1]); }
    float fastSpeed() const { return std::max(m_speeds[0], m_speeds[1]); }

private:
    void endBurn();
    bool isTurnOf(const zqFrameBuffer* output);
    void nextPoints();
    void sendPoints();

    std::atomic<State> m_state{Idle}; ///< written under the mutex
    std::atomic<float> m_progress{0};
    std::atomic<float> m_estimate{0};
    float m_speeds[2] = {1, 1}; ///< under the mutex

    std::vector<OLPoint> m_points; ///< of the frame under way
    std::deque<OLPoint> m_sent; ///< last; as many as wait in the output
    std::deque<OLPoint> m_lost; ///< to be sent again
    OLPoint m_spot; ///< lit last
    /// The output that burns: USB and network projectors ask for frames of their own, and would share the points.
    const zqFrameBuffer* m_output = nullptr;
    int m_otherFrames = 0; ///< that others asked for since it did
};
