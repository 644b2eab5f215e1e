#pragma once

#include "zqHardwareFilter.h"

#include <atomic>
#include <functional>
#include <mutex>

class zqMusicManager;

/// Owner of every filter that belongs to the output: the colour style and the user's effects (set by the program),
/// the basic colour chain, the frame's rotation and scale, and the correction chains of the projectors.
class zqFilterManager : public QObject
{
    Q_OBJECT
public:
    explicit zqFilterManager(QObject* parent = nullptr);

    /// Tells the sound-level gate what plays.
    void setMusicManager(const zqMusicManager* music) { m_music = music; }

    /// Not owned; null removes it. Once the call returns, the old filter is no longer used, unless effects are held.
    void setPreGlobalFilter(zqFilter* filter);
    void setGlobalFilter(zqFilter* filter);
    zqFilter* preGlobalFilter() const;
    zqFilter* globalFilter() const;
    void resetFilters();
    /// Runs a change of an effect's own values while no frame reads them.
    void betweenFrames(const std::function<void()>& change);
    /// While the picture before runs on, its colour style and effects stay, too: those chosen meanwhile come with the
    /// next one.
    void holdEffects(bool isHeld);
    /// Before a filter is deleted.
    void forget(const zqFilter* filter);
    /// While false, the hue and colour-curve stages of the basic chain rest.
    void setHueFiltersActive(bool active) { m_hueFiltersActive = active; }

    zqTracerFilter* tracerFilter() { return &m_tracer; }
    zqHueShiftFilter* hueShiftFilter() { return &m_hueShift; }
    zqHueFilter* hueFilter() { return &m_hue; }
    zqColorCurveFilter* colorCurveFilter() { return &m_colorCurve; }
    zqSoundLevelFilter* soundLevelFilter() { return &m_soundLevel; }
    zqColorFaderFilter* colorFaderFilter() { return &m_colorFader; }

    zqRotateFilter* rotateFilter() { return &m_rotate; }
    zqScaleFilter* globalScaleFilter() { return &m_scale; }
    zq3dRotateFilter* rotate3dFilter() { return &m_rotate3d; }

    /// Corrections of the first place, and of the second.
    zqHardwareFilter* hardwareFilter() { return &m_hardware; }
    zqHardwareFilter* hardwareFilter2() { return &m_hardware2; }

    /// Main thread. While the place is held, as under a burn, nobody moves, turns, mirrors or scales the picture:
    /// settings that change wait for the signal.
    void setIsPlaceHeld(bool isHeld);
    bool isPlaceHeld() const { return m_isPlaceHeld; }

    /// zqRendererOpenlase::FrameMode bits of the frame under way.
    void setFrameModes(int modes) { m_frameModes = modes; }
    int frameModes() const { return m_frameModes; }

    /// @name Over one frame, in this order
    /// The colour style and the user's effects. `passes`: how often the frame shows its picture.
    void processEffects(zqVertexFrame& frame, int passes = 1);
    /// The basic colour chain.
    void processColours(zqVertexFrame& frame);
    /// Rotation and scale of the projection, the same for all devices. The preview shows the picture without them:
    /// pages draw in it with the mouse.
    void processData(zqVertexFrame& frame);

signals:
    void placeReleased();

private:
    mutable std::recursive_mutex m_mutex;
    std::atomic<const zqMusicManager*> m_music{nullptr};
    struct Effect
    {
        zqFilter* chosen = nullptr;
        zqFilter* running = nullptr; ///< another one at most while effects are held
    };
    void choose(Effect& effect, zqFilter* filter);

    Effect m_preGlobal;
    Effect m_global;
    bool m_areEffectsHeld = false;
    std::atomic<bool> m_hueFiltersActive{true};
    std::atomic<int> m_frameModes{0};
    bool m_isPlaceHeld = false;

    zqTracerFilter m_tracer;
    zqHueShiftFilter m_hueShift;
    zqHueFilter m_hue;
    zqColorCurveFilter m_colorCurve;
    zqSoundLevelFilter m_soundLevel;
    zqColorFaderFilter m_colorFader;

    zqRotateFilter m_rotate;
    zqScaleFilter m_scale;
    zq3dRotateFilter m_rotate3d;
    zqHardwareFilter m_hardware;
    zqHardwareFilter m_hardware2;
};
