#include "zqHarpApp.h"

#include "generalMidi.h"
#include "zqPictureProvider.h"

#include <qqml.h>

zqHarpApp::zqHarpApp(QObject* parent)
    : zqHarpApp(parent, new zqMidiOutput, nullptr)
{
}

zqHarpApp::zqHarpApp(QObject* parent, zqMidiOutput* output, zqCaptureCameraImpl* cameras)
    : zqAbstractApp("harpApp", tr("Harp"), parent)
    , m_harp(nullptr, output, cameras)
{
    qmlRegisterAnonymousType<zqHarpApp>("Corvane", 1);
    update_qml("qrc:/qml/ZqHarpApp.qml");
    zqPictureProvider::add("harp", [this] { return m_harp.getLastImage(); });
    connectHarp();
    connectOutput();
    store("isPreviewEnabled", "harp/isPreviewEnabled");
    store("threshold", "harpApp/threshold");
    store("isMajorScale", "harpApp/isMajorScale");
    restoreStored();
}

void zqHarpApp::connectHarp()
{
    connect(&m_harp, &zqHarp::imageAvailable, this, &zqHarpApp::imageAvailable);
    connect(&m_harp, &zqHarp::cameraCounted, this, &zqHarpApp::onCameraCounted);
    connect(&m_harp, &zqHarp::previewFailed, this, &zqHarpApp::update_errorText);
    connect(&m_harp, &zqHarp::playingChanged, this, &zqHarpApp::set_isPlaying);
    connect(this, &zqHarpApp::isPlayingChanged, &m_harp, &zqHarp::setPlaying);
    connect(this, &zqHarpApp::isPreviewEnabledChanged, &m_harp, &zqHarp::setPreviewEnabled);
    connect(this, &zqHarpApp::thresholdChanged, &m_harp, &zqHarp::setThreshold);
    connect(this, &zqHarpApp::isHorizontalChanged, &m_harp, &zqHarp::setHorizontal);
    connect(this, &zqHarpApp::isMajorScaleChanged, &m_harp, &zqHarp::setMajorScale);
    connect(this, &zqHarpApp::currentStyleIndexChanged, &m_harp,
        [this](int style) { m_harp.visualizer()->setStyle(zqHarpVisualizer::Style(style)); });
}

void zqHarpApp::connectOutput()
{
    zqHarpPlayer* player = m_harp.player();
    m_outputs.add(player->synth()->availableOutput());
    m_outputs.follow(player->midi()->output());
    connect(&m_outputs, &zqDeviceChoice::rowChanged, this, &zqHarpApp::set_currentMidiOutIndex);
    connect(this, &zqHarpApp::currentMidiOutIndexChanged, &m_outputs, &zqDeviceChoice::set_row);
    connect(&m_outputs, &zqDeviceChoice::chosenChanged, this, &zqHarpApp::applyOutput);
    connect(this, &zqHarpApp::midiInstrumentChanged, player->midi(), &zqHarpMidiPlayer::setInstrument);
    connect(this, &zqHarpApp::fluidsynthInstrumentChanged, player->synth(), &zqFluidSynthPlayer::set_instrument);
}

QStringList zqHarpApp::styles() const
{
    return {tr("Default"), tr("Colorized"), tr("Classical Harp"), tr("Green & White"), tr("Spectrum")};
}

QStringList zqHarpApp::midiInstruments() const
{
    return generalMidiInstruments();
}

/// While another page is on show the output belongs to whoever needs it.
void zqHarpApp::applyOutput()
{
    update_isFluidSynth(m_outputs.chosen().type() == zqSoundDeviceInfo::Stub);
    if (get_isActive())
        m_harp.player()->setOutputDevice(m_outputs.chosen());
}

void zqHarpApp::onCameraCounted(int count)
{
    update_cameraCount(count);
    update_isHarpValid(count > 0);
    update_errorText(count > 0 ? QString() : tr("No camera found"));
}

void zqHarpApp::startApp()
{
    m_hold.take();
    m_harp.start();
    applyOutput();
}

void zqHarpApp::stopApp()
{
    m_harp.stop();
    m_harp.player()->closeOutput();
    m_hold.giveBack();
}
