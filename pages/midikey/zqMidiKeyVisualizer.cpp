#include "zqMidiKeyVisualizer.h"

#include "zqColorUtil.h"
#include "zqCore.h"
#include "zqMidiHandler.h"
#include "zqPointRate.h"
#include "zqService.h"
#include "zqSettingsFile.h"

#include <QKeyEvent>

#include <algorithm>
#include <cmath>

static constexpr int SustainPedal = 64; ///< its controller's number
static constexpr int PedalDown = 64; ///< from this value on
static constexpr float FullBrightness = 1000;
static constexpr int SoftStroke = 26; ///< below this velocity all keys shine alike
static constexpr float SoftForce = 0.1f;
static constexpr int FullStroke = 100; ///< velocity
static constexpr size_t MaxKeys = 70; ///< that a frame can draw without flicker
static constexpr double CoarsestStep = 0.005; ///< of the arrow keys
static constexpr double KeyPitch = 1.25; ///< from a white key to the next, in widths of a key

static constexpr unsigned White = 0xFFFFFF;
static constexpr unsigned PlacedColor = 0x00FF00;
static constexpr unsigned UnplacedColor = 0xFF0000;
static constexpr unsigned GuideColor = 0x008080;

static const QString CalibrationGroup = QStringLiteral("setup/midikey/");
static const QString FirstSide = QStringLiteral("/x1");

static QString calibrationFile()
{
    return zqCore::instance()->storageDir() + "/config_zqMidiKey.ini";
}

static bool isBlackKey(const QString& name)
{
    return name.contains('#');
}

zqMidiKeyVisualizer::zqMidiKeyVisualizer()
{
    m_isMusicAware = false;
    // Frames of this rate are over sooner, for the output goes on at 30000: less flicker, and shorter steps.
    m_rate = zqSlowPointRate;
    m_stepsPerSecond = 20;
    m_scan.isOrdered = false;
    m_scan.cornerDwell = 2;
}

void zqMidiKeyVisualizer::prepare()
{
    if (!std::exchange(m_isLoaded, true))
        initmidi();
}

/// Keys without a whole place are left out.
void zqMidiKeyVisualizer::initmidi()
{
    const QVariantMap file = zqSettingsFile::read(calibrationFile());
    std::map<QString, pianoKey> keys;
    for (const QString& entry : file.keys()) {
        if (!entry.startsWith(CalibrationGroup) || !entry.endsWith(FirstSide))
            continue;
        const QString name = entry.mid(CalibrationGroup.size()).chopped(FirstSide.size());
        bool isWhole = false;
        pianoKey key;
        key.note = zqMidiNote::noteFromString(name, isWhole);
        key.isBlack = isBlackKey(name);
        key.placed = true;
        const auto read = [&](const QString& side) {
            constexpr double Missing = -2;
            bool isNumber = false;
            const double value = file.value(CalibrationGroup + name + side, Missing).toDouble(&isNumber);
            isWhole = isWhole && isNumber && std::isfinite(value) && value != Missing;
            return value;
        };
        key.place = {read(FirstSide), read("/y1"), read("/x2"), read("/y2")};
        if (isWhole)
            keys.emplace(name, key);
    }
    const QMutexLocker lock(&m_mutex);
    m_keys = std::move(keys);
}

bool zqMidiKeyVisualizer::save(const QString& name, const Place& place)
{
    if (!m_file)
        m_file = std::make_unique<zqGatheredSettings>(calibrationFile());
    const auto set = [&](const QString& side, double value) {
        m_file->setValue(CalibrationGroup + name + side, QString::number(value));
    };
    set(FirstSide, place.x1);
    set("/y1", place.y1);
    set("/x2", place.x2);
    set("/y2", place.y2);
    return m_file->save();
}

void zqMidiKeyVisualizer::onShouldStart()
{
    zqFigure::onShouldStart();
    if (const zqMidiHandler* handler = findService<zqMidiHandler>()) {
        connect(handler, &zqMidiHandler::noteReceived, this, &zqMidiKeyVisualizer::onNoteReceived);
        connect(handler, &zqMidiHandler::messageReceived, this, &zqMidiKeyVisualizer::onMessageReceived);
    }
}

/// Nobody tells of the releases that come from now on.
void zqMidiKeyVisualizer::onShouldStop()
{
    if (const zqMidiHandler* handler = findService<zqMidiHandler>())
        handler->disconnect(this);
    const QMutexLocker lock(&m_mutex);
    m_isSustained = false;
    for (auto& [name, key] : m_keys)
        key.pressed = false;
}

void zqMidiKeyVisualizer::setEditModeEnabled(bool isEnabled)
{
    const QMutexLocker lock(&m_mutex);
    m_isEditing = isEnabled;
    if (!isEnabled)
        m_selected.clear();
}

void zqMidiKeyVisualizer::setEditSensibility(int sensibility)
{
    const QMutexLocker lock(&m_mutex);
    m_sensibility = sensibility;
}

void zqMidiKeyVisualizer::setReleasedDecay(int decay)
{
    const QMutexLocker lock(&m_mutex);
    m_releasedDecay = decay;
}

void zqMidiKeyVisualizer::setPressedDecay(int decay)
{
    const QMutexLocker lock(&m_mutex);
    m_pressedDecay = decay;
}

void zqMidiKeyVisualizer::setSustainedDecay(int decay)
{
    const QMutexLocker lock(&m_mutex);
    m_sustainedDecay = decay;
}

void zqMidiKeyVisualizer::onNoteReceived(const zqMidiNote& note)
{
    const QString name = zqMidiNote::noteToString(note.note);
    const QMutexLocker lock(&m_mutex);
    const auto found = m_keys.find(name);
    if (found == m_keys.end()) {
        if (m_isEditing)
            addKey(name, note.note);
        return;
    }
    pianoKey& key = found->second;
    key.pressed = note.on;
    if (!note.on)
        return;
    key.brightness = FullBrightness;
    key.force = note.velocity < SoftStroke ? SoftForce : float(std::min<int>(note.velocity, FullStroke)) / FullStroke;
    if (m_isEditing)
        m_selected = name;
}

void zqMidiKeyVisualizer::onMessageReceived(const zqMidiCCMessage& message)
{
    const QMutexLocker lock(&m_mutex);
    if (message.controller == SustainPedal)
        m_isSustained = message.value >= PedalDown;
}

void zqMidiKeyVisualizer::addKey(const QString& name, int note)
{
    pianoKey key;
    key.note = note;
    key.isBlack = isBlackKey(name);
    key.place = {0, 0, 0.04, 0.25};
    key.brightness = FullBrightness;
    calcnewkeypostionandsize(key);
    m_keys.emplace(name, key);
    m_selected = name;
}

/// Places a new key by the nearest saved one of its colour; without any it stays where it is.
void zqMidiKeyVisualizer::calcnewkeypostionandsize(pianoKey& key) const
{
    const pianoKey* nearest = nullptr;
    int distance = 255;
    double whiteWidth = 0;
    for (const auto& [name, other] : m_keys) {
        const int way = std::abs(other.note - key.note);
        if (!other.placed || way >= distance)
            continue;
        if (other.isBlack == key.isBlack) {
            nearest = &other;
            distance = way;
        } else if (key.isBlack) {
            whiteWidth = other.place.x2 - other.place.x1;
        }
    }
    if (!nearest)
        return;

    // From C# to D# it is as far as from C to D: the way of the white keys between them.
    int whiteKeys = 0;
    for (int note = std::min(nearest->note, key.note); note < std::max(nearest->note, key.note); ++note)
        whiteKeys += !isBlackKey(zqMidiNote::noteToString(uint8_t(note)));
    key.place = nearest->place;
    const double width = whiteWidth != 0 ? whiteWidth : key.place.x2 - key.place.x1;
    const double way = std::abs(width) * KeyPitch * (nearest->note < key.note ? whiteKeys : -whiteKeys);
    key.place.x1 += way;
    key.place.x2 += way;
    if (key.place.x2 > 1) {
        key.place.x1 = 0.995;
        key.place.x2 = 0.999;
    } else if (key.place.x1 < -1) {
        key.place.x1 = -0.999;
        key.place.x2 = -0.997;
    }
}

bool zqMidiKeyVisualizer::handleKeyEvent(QKeyEvent* event)
{
    QMutexLocker lock(&m_mutex);
    const auto selected = m_keys.find(m_selected);
    if (!m_isEditing || selected == m_keys.end())
        return false;
    if (event->isAutoRepeat())
        return true;
    if (event->key() != Qt::Key_S) {
        if (event->type() == QEvent::KeyPress && event->key() != Qt::Key_Shift)
            m_isSizing = event->modifiers() & Qt::ShiftModifier;
        moveSelected(event->key(), m_isSizing);
        return true;
    }
    const auto [name, key] = *selected;
    lock.unlock();
    const bool isSaved = event->type() == QEvent::KeyPress && save(name, key.place);
    lock.relock();
    if (isSaved) {
        selected->second.placed = true;
        selected->second.isMoved = false;
    }
    return true;
}

void zqMidiKeyVisualizer::moveSelected(int key, bool isSizing)
{
    const double step = CoarsestStep / (m_sensibility / 3.0 + 1);
    pianoKey& selected = m_keys[m_selected];
    Place& place = selected.place;
    // The near side stays when the key is sized, and the far one never passes it.
    const auto move = [&](double& near, double& far, double way) {
        selected.isMoved = true;
        if (!isSizing)
            near += way;
        far = std::max(far + way, near);
    };
    if (key == Qt::Key_Up || key == Qt::Key_Down)
        move(place.y1, place.y2, key == Qt::Key_Up ? step : -step);
    else if (key == Qt::Key_Left || key == Qt::Key_Right)
        move(place.x1, place.x2, key == Qt::Key_Right ? step : -step);
}

void zqMidiKeyVisualizer::draw()
{
    // Light that turned with the scene would leave the keys.
    m_renderer->setFrameModes(zqRendererOpenlase::Skip3dRotation);
    const QMutexLocker lock(&m_mutex);
    if (m_isEditing)
        drawGuides();

    m_lit.clear();
    for (auto& [name, key] : m_keys)
        if (key.brightness > 0)
            m_lit.push_back(&key);
    // With the pedal down the faintest ones go.
    if (m_lit.size() > MaxKeys) {
        std::nth_element(m_lit.begin(), m_lit.begin() + MaxKeys, m_lit.end(),
            [](const pianoKey* a, const pianoKey* b) { return a->brightness > b->brightness; });
    }
    for (size_t i = 0; i < std::min(m_lit.size(), MaxKeys); ++i)
        drawKey(*m_lit[i], colorOf(*m_lit[i]));

    const auto selected = m_keys.find(m_selected);
    for (pianoKey* key : m_lit)
        if (selected == m_keys.end() || key != &selected->second)
            fade(*key);
}

/// The line along the middle of all keys, and both ends of the keyboard.
void zqMidiKeyVisualizer::drawGuides()
{
    constexpr float End = 0.9999f;
    constexpr float Height = 0.25f;
    m_renderer->line(-End, -Height, -End, Height, GuideColor);
    m_renderer->line(-End, 0, End, 0, GuideColor);
    m_renderer->line(End, -Height, End, Height, GuideColor);
}

void zqMidiKeyVisualizer::drawKey(const pianoKey& key, unsigned color)
{
    const auto x1 = float(key.place.x1), y1 = float(key.place.y1);
    const auto x2 = float(key.place.x2), y2 = float(key.place.y2);
    m_renderer->begin(OL_LINESTRIP);
    m_renderer->vertex(x1, y1, color);
    m_renderer->vertex(x2, y1, color);
    m_renderer->vertex(x2, y2, color);
    m_renderer->vertex(x1, y2, color);
    m_renderer->vertex(x1, y1, color);
    m_renderer->end();
}

unsigned zqMidiKeyVisualizer::colorOf(const pianoKey& key) const
{
    if (m_isEditing)
        return key.placed && !key.isMoved ? PlacedColor : UnplacedColor;
    return zqColorUtil::shaded(White, 1 - key.brightness / FullBrightness * key.force);
}

void zqMidiKeyVisualizer::fade(pianoKey& key) const
{
    const int decay = key.pressed ? m_pressedDecay : m_isSustained ? m_sustainedDecay : m_releasedDecay;
    key.brightness = std::max(key.brightness - float(decay) * pace(), 0.0f);
}
