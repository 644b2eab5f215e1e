#include "zqPianoApp.h"

#include "zqCore.h"
#include "zqMidi3dVisualizer.h"
#include "zqMidiBeamsVisualizer.h"
#include "zqMidiCirclesVisualizer.h"
#include "zqMidiHandler.h"
#include "zqMidiStaffVisualizer.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>
#include <qqml.h>

static constexpr char Letters[] = "QWERTYUIOPASDFGHJKLZXCVBNM";
static constexpr int HighestNote = 127;

void zqPianoApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqPianoApp>(
        "Corvane", 1, 0, "ZqPianoVisualizer", "ZqPianoVisualizer enum can't be created");
}

zqPianoApp::zqPianoApp(QObject* parent, zqMidiInput* input)
    : zqAbstractApp("pianoApp", tr("Midi"), parent)
    , m_player(new zqFluidSynthPlayer(this))
    , m_input(input ? input : new zqMidiInput)
    , m_source(new zqDeviceChoice(this))
    , m_keys(new zqHeldKeys(this))
    , m_visualizers{std::make_unique<zqMidiStaffVisualizer>(zqMidiStaffVisualizer::Staff),
          std::make_unique<zqMidiStaffVisualizer>(zqMidiStaffVisualizer::Notes),
          std::make_unique<zqMidiBeamsVisualizer>(), std::make_unique<zqMidiCirclesVisualizer>(),
          std::make_unique<zqMidi3dCubesVisualizer>(), std::make_unique<zqMidi3dSlatesVisualizer>()}
{
    qmlRegisterAnonymousType<zqPianoApp>("Corvane", 1);
    hasFxSupport = true;
    update_qml("qrc:/qml/ZqPianoApp.qml");
    m_input->setParent(this);

    m_source->add({zqSoundDeviceInfo::Stub, tr("Keyboard")});
    m_source->follow(m_input);
    connect(m_source, &zqDeviceChoice::rowChanged, this, &zqPianoApp::currentSoundInputIndexChanged);
    connect(m_source, &zqDeviceChoice::chosenChanged, this, &zqPianoApp::onSourceChosen);
    connect(this, &zqPianoApp::currentVisualizerChanged, this, &zqPianoApp::showVisualizer);
    connect(m_player, &zqFluidSynthPlayer::notePlayed, this, &zqPianoApp::notePlayed);

    connect(m_keys, &zqHeldKeys::pressed, this, [this](int key) {
        m_noteOfKey[key] = m_pressedNote;
        playNote(m_pressedNote, true);
    });
    connect(m_keys, &zqHeldKeys::released, this, [this](int key) { playNote(m_noteOfKey[key], false); });
}

zqPianoApp::~zqPianoApp() = default;

QStringList zqPianoApp::modes() const
{
    return {tr("Staff"), tr("Notes"), tr("Beams"), tr("Circle"), tr("Cube"), tr("Slate")};
}

void zqPianoApp::startApp()
{
    m_hold.take();
    m_player->loadDriver();
    listenToSource();
    showVisualizer();
}

void zqPianoApp::stopApp()
{
    releaseNotes();
    m_player->unloadDriver();
    m_input->stop();
    if (zqMidiHandler* handler = findService<zqMidiHandler>())
        handler->set_isActive(true);
    m_hold.giveBack();
}

void zqPianoApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    set_currentVisualizer(Staff);
    m_source->set_row(0);
    m_player->resetSettings();
}

void zqPianoApp::showVisualizer()
{
    if (get_isActive())
        zqCore::instance()->task()->setVisualizer(m_visualizers[size_t(get_currentVisualizer())].get(), 0);
}

void zqPianoApp::onSourceChosen()
{
    releaseNotes();
    if (get_isActive())
        listenToSource();
}

/// The input records what it hears by itself. The program's own one rests when it listens to the same device, or every
/// note would come twice.
void zqPianoApp::listenToSource()
{
    m_input->stop();
    const zqMidiInfo device = m_source->chosenMidi();
    if (zqMidiHandler* handler = findService<zqMidiHandler>())
        handler->set_isActive(!device.isValid() || device != handler->chosenInput());
    if (device.isValid())
        m_input->start(device);
}

void zqPianoApp::playNote(int note, bool on)
{
    if (note < 0 || note > HighestNote || (on ? !get_isActive() : m_heldNotes.count(note) == 0))
        return;
    on ? void(m_heldNotes.insert(note)) : void(m_heldNotes.erase(note));
    zqMidiNote event;
    event.note = uint8_t(note);
    event.velocity = HighestNote;
    event.on = on;
    zqMidiManager::getSharedManager()->addEvent(event);
    m_player->play(uint8_t(note), on);
}

void zqPianoApp::releaseNotes()
{
    m_keys->letAllGo();
    const std::set<int> notes = m_heldNotes;
    for (int note : notes)
        playNote(note, false);
}

static bool isBlackKey(int note)
{
    constexpr int BlackKeys = 1 << 1 | 1 << 3 | 1 << 6 | 1 << 8 | 1 << 10;
    return BlackKeys >> note % 12 & 1;
}

/// The letters follow each other as the white keys do, Shift plays the black key above. -1 when there is none.
static int noteOfLetter(int key, bool isShifted)
{
    int note = zqPianoApp::noteOctave() * 12 + zqPianoApp::noteShift();
    for (const char* letter = Letters; *letter; ++letter) {
        const bool hasBlackKey = isBlackKey(note + 1);
        if (*letter == key)
            return !isShifted ? note : hasBlackKey ? note + 1 : -1;
        note += hasBlackKey ? 2 : 1;
    }
    return -1;
}

QString zqPianoApp::getKey(int note)
{
    for (const char* letter = Letters; *letter; ++letter) {
        if (noteOfLetter(*letter, false) == note)
            return QString(QChar(*letter)).toLower();
        if (noteOfLetter(*letter, true) == note)
            return QChar(*letter);
    }
    return {};
}

bool zqPianoApp::eventFilter(QObject* watched, QEvent* event)
{
    const bool isKey = event->type() == QEvent::KeyPress || event->type() == QEvent::KeyRelease;
    return (isKey && handleLetter(static_cast<QKeyEvent*>(event))) || zqAbstractApp::eventFilter(watched, event);
}

bool zqPianoApp::handleLetter(QKeyEvent* event)
{
    if (event->type() == QEvent::KeyRelease)
        return m_keys->release(event);
    const bool isShifted = event->modifiers() & Qt::ShiftModifier;
    if (m_source->chosen().type() != zqSoundDeviceInfo::Stub || (!isShifted && event->modifiers() != Qt::NoModifier))
        return false;
    m_pressedNote = noteOfLetter(event->key(), isShifted);
    return m_pressedNote >= 0 && m_keys->press(event);
}
