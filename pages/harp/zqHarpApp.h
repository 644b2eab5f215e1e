#pragma once

#include "zqAbstractApp.h"
#include "zqDeviceChoice.h"
#include "zqHarp.h"
#include "zqOutputHold.h"

/// The page of the laser harp: a hand in a beam plays its note.
class zqHarpApp : public zqAbstractApp
{
    Q_OBJECT
    /// Has ended by itself when the camera fails or the laser is switched off.
    ZQ_PROPERTY(bool, isPlaying, false)
    /// The camera's picture is shown; kept in the settings, as the next two.
    ZQ_PROPERTY(bool, isPreviewEnabled, false)
    /// What is brighter is a string's end.
    ZQ_RANGE_PROPERTY(int, threshold, 127, 0, 255)
    /// 8 strings in C major in place of 13 half tones.
    ZQ_PROPERTY(bool, isMajorScale, false)
    ZQ_PROPERTY(bool, isHorizontal, false)
    /// A `zqHarpVisualizer::Style`.
    ZQ_RANGE_PROPERTY(int, currentStyleIndex, 0, 0, zqHarpVisualizer::Spectrum)
    Q_PROPERTY(QStringList styles READ styles CONSTANT)

    /// @name Output: row 0 is the built-in synthesizer, the others are MIDI devices
    Q_PROPERTY(zqSoundDeviceInfoModel* midiOutputModel READ midiOutputModel CONSTANT)
    ZQ_PROPERTY(int, currentMidiOutIndex, 0)
    ZQ_READONLY_PROPERTY(bool, isFluidSynth, true)
    ZQ_RANGE_PROPERTY(int, midiInstrument, 0, 0, 127)
    ZQ_PROPERTY(int, fluidsynthInstrument, 0)
    Q_PROPERTY(QStringList midiInstruments READ midiInstruments CONSTANT)
    Q_PROPERTY(QStringList fluidsynthInstruments READ fluidsynthInstruments CONSTANT)

    /// @name Camera
    /// -1 until they were counted.
    ZQ_READONLY_PROPERTY(int, cameraCount, -1)
    /// There is a camera.
    ZQ_READONLY_PROPERTY(bool, isHarpValid, false)
    /// Why the harp can't play; empty while it can.
    ZQ_READONLY_PROPERTY(QString, errorText, {})
public:
    explicit zqHarpApp(QObject* parent);
    /// Takes the output over. See `zqCaptureCamera` for the cameras.
    zqHarpApp(QObject* parent, zqMidiOutput* output, zqCaptureCameraImpl* cameras);

    QStringList styles() const;
    zqSoundDeviceInfoModel* midiOutputModel() const { return m_outputs.model(); }
    QStringList midiInstruments() const;
    QStringList fluidsynthInstruments() { return m_harp.player()->synth()->instruments(); }

    void startApp() override;
    void stopApp() override;

public slots:
    void setCameraIndex(int index) { m_harp.setCameraIndex(index); }

signals:
    /// The preview has another picture.
    void imageAvailable();

private:
    void connectHarp();
    void connectOutput();
    void onCameraCounted(int count);
    void applyOutput();

    zqHarp m_harp;
    zqDeviceChoice m_outputs{nullptr};
    zqOutputHold m_hold;
};
