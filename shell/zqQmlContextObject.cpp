#include "zqQmlContextObject.h"
#include "zqFxManager.h"
#include "zqSetup.h"

#include "zqButtonHotkeyManager.h"
#include "zqCustomFxEditor.h"
#include "zqCustomFxManager.h"
#include "zqDebugWidget.h"
#include "zqDialogs.h"
#include "zqDiskWatch.h"
#include "zqFilterManager.h"
#include "zqHotkeyManager.h"
#include "zqKeyRepeats.h"
#include "zqMusicPlayer.h"
#include "zqOpenOutside.h"
#include "zqPointerRest.h"
#include "zqSettingsWrapper.h"
#include "zqSingleInstance.h"
#include "zqSliderHotkeyManager.h"
#include "zqSvgFontManager.h"
#include "zqVisualizationTask.h"

#include <QGuiApplication>
#include <QKeyEvent>
#include <QQuickWindow>
#include <QStyleHints>
#include <QTimer>
#include <QUrl>
#include <qqml.h>

static constexpr int FrontMs = 500; ///< in which a window comes to the front
static constexpr int FastestHandMs = 40; ///< from one press of a mouse button to the next
static constexpr int HurryMs = 600; ///< in which hands that want darkness go on: see ZqHaste.qml
static constexpr quint32 LongestStallMs = 5000;
static const QUrl BugReportLink{"mailto:support@ravelin.example?Subject=Bug%20report"};
static const QString LastAddressKey = QStringLiteral("lastAddress");
static const QString DefaultAddress = QStringLiteral("192.168.1.100");

void zqQmlContextObject::registerMetaTypes()
{
    zqAutoPlayTimer::registerMetatypes();
    zqMusicPlayer::registerMetaTypes();
    zqFxManager::registerMetaTypes();
    zqPlayMode::registerMetatypes();
    zqPointerRest::registerMetaTypes();
    zqSetup::registerMetaTypes();
    zqSlider::registerMetaTypes();
}

zqQmlContextObject::zqQmlContextObject(zqAppCore* appCore, QObject* parent)
    : zqBaseQmlContextObject(parent)
    , m_appCore(appCore)
    , m_apcMiniController(appCore->apcMiniController())
    , m_appManager(appCore->appManager())
    , m_audioDecoder(appCore->core()->audioDecoder())
    , m_buttonHotkeyManager(appCore->buttonHotkeyManager())
    , m_customFxEditor(appCore->customFxEditor())
    , m_customFxManager(zqCustomFxManager::instance())
    , m_desktopSession(new zqDesktopSession(this))
    , m_hotkeyManager(appCore->hotkeyManager())
    , m_autoPlayCtrl(appCore->autoPlayCtrl())
    , m_sliderHotkeyManager(appCore->sliderHotkeyManager())
    , m_laserController(appCore->core()->laserController())
    , m_mainWindowLogic(new zqMainWindowLogic(this))
    , m_midiHandler(appCore->midiHandler())
    , m_setup(appCore->setup())
    , m_notificationManager(appCore->notificationManager())
    , m_soundInputManager(appCore->soundInputManager())
{
    qmlRegisterAnonymousType<zqApcMiniController>("Corvane", 1);
    qmlRegisterAnonymousType<zqAppCore>("Corvane", 1);
    qmlRegisterAnonymousType<zqAudioDecoder>("Corvane", 1);
    qmlRegisterAnonymousType<zqBaseAppManager>("Corvane", 1);
    qmlRegisterAnonymousType<zqAutoPlayCtrl>("Corvane", 1);
    qmlRegisterAnonymousType<zqDesktopSession>("Corvane", 1);
    qmlRegisterAnonymousType<zqLaserController>("Corvane", 1);
    qmlRegisterAnonymousType<zqMainWindowLogic>("Corvane", 1);
    qmlRegisterAnonymousType<zqMidiHandler>("Corvane", 1);
    qmlRegisterAnonymousType<zqNotificationManager>("Corvane", 1);
    qmlRegisterAnonymousType<zqSoundInputManager>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisualizationTask>("Corvane", 1);

    m_sinceClick.start();
    connect(m_laserController, &zqLaserController::isActiveChanged, this, [this](bool isOn) {
        if (!isOn)
            m_sinceDark.start();
    });
    if (m_apcMiniController)
        connect(m_apcMiniController, &zqApcMiniController::buttonActivated, this,
            &zqQmlContextObject::requestButtonActivate);
    // A second start of the program asks for the window of this one.
    connect(appCore->singleInstance(), &zqSingleInstance::messageReceived, this, &zqQmlContextObject::showAgain);

    const zqVisualizationTask* task = appCore->core()->task();
    updateCurrentVisualizer(task->getBaseVisualizer());
    connect(task, &zqVisualizationTask::baseVisualizerChanged, this, &zqQmlContextObject::updateCurrentVisualizer);
    connect(m_audioDecoder, &zqAudioDecoder::isActiveChanged, this, &zqQmlContextObject::isMusicFileHeardChanged);
    connect(task, &zqVisualizationTask::soundSourceChanged, this, &zqQmlContextObject::isMusicFileHeardChanged);
}

void zqQmlContextObject::showAgain()
{
    emit requestShowMainWindow();
    // A Wayland session may leave the window behind others, without a sign.
    if (QGuiApplication::platformName().startsWith("wayland"))
        QTimer::singleShot(FrontMs, m_desktopSession, [this] {
            if (!QGuiApplication::focusWindow())
                m_desktopSession->tellOfHiddenWindow();
        });
}

bool zqQmlContextObject::isMusicFileHeard() const
{
    return m_audioDecoder->isActive() && m_appCore->core()->task()->soundSource() == zqVisualizationTask::MusicFile;
}

void zqQmlContextObject::updateCurrentVisualizer(zqVisualizer* visualizer)
{
    if (m_currentVisualizer == visualizer)
        return;
    m_currentVisualizer = visualizer;
    emit currentVisualizerChanged(visualizer);
}

void zqQmlContextObject::setWindow(QObject* window)
{
    window->installEventFilter(this);
    window->installEventFilter(new zqKeyRepeats(window)); // the last one comes first
    zqDialogs::setWindow(qobject_cast<QQuickWindow*>(window));
}

bool zqQmlContextObject::isFramed(QObject* window) const
{
    const auto* shown = qobject_cast<QWindow*>(window);
    return shown && !shown->frameMargins().isNull();
}

/// A control that was chosen with Tab takes the keys that work it. A match that begins takes them back.
static bool isForControl(const QKeyEvent& key)
{
    const bool isSpaceOrArrow = key.key() == Qt::Key_Space || (key.key() >= Qt::Key_Left && key.key() <= Qt::Key_Down);
    const QObject* control = QGuiApplication::focusObject();
    return isSpaceOrArrow && key.type() == QEvent::KeyPress && control && control->property("visualFocus").toBool();
}

/// Milliseconds since the hand pressed, by the desktop's clock, which is the system's; 0 where it is another one.
static qint64 delayOf(ulong pressedAt)
{
    QElapsedTimer now;
    now.start();
    const quint32 delay = quint32(now.msecsSinceReference()) - quint32(pressedAt);
    return delay < LongestStallMs ? delay : 0;
}

void zqQmlContextObject::noteClick(const QPointF& place, ulong pressedAt)
{
    const QStyleHints* hints = QGuiApplication::styleHints();
    const qint64 pause = m_sinceClick.restart();
    m_isPressHeldBack
        = pause < FastestHandMs || (m_sinceDark.isValid() && m_sinceDark.elapsed() - delayOf(pressedAt) < HurryMs);
    m_isSecondClick = pause < hints->mouseDoubleClickInterval()
        && (place - m_clickPlace).manhattanLength() <= hints->mouseDoubleClickDistance();
    m_clickPlace = place;
    emit isSecondClickChanged();
}

bool zqQmlContextObject::eventFilter(QObject* watched, QEvent* event)
{
    if (event->type() == QEvent::TouchBegin)
        m_pointerPlace = static_cast<QTouchEvent*>(event)->touchPoints().constFirst().pos();
    if (event->type() == QEvent::MouseMove || event->type() == QEvent::MouseButtonPress
        || event->type() == QEvent::MouseButtonRelease) {
        const auto* mouse = static_cast<QMouseEvent*>(event);
        m_pointerPlace = mouse->windowPos();
        const bool isMouseHeld = mouse->buttons() != Qt::NoButton;
        if (isMouseHeld != m_isMouseHeld) {
            m_isMouseHeld = isMouseHeld;
            emit isMouseHeldChanged();
        }
    }
    if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin) {
        noteClick(m_pointerPlace, static_cast<QInputEvent*>(event)->timestamp());
        emit handPressed();
    } else if (event->type() == QEvent::MouseButtonRelease || event->type() == QEvent::TouchEnd) {
        emit handReleased();
    }
    // A shortcut hides the press, and `zqKeyRepeats` what comes before one that repeats it.
    if (event->type() == QEvent::ShortcutOverride || event->type() == QEvent::KeyPress) {
        const auto* key = static_cast<QKeyEvent*>(event);
        if (key->key() == Qt::Key_Escape)
            emit escapePressed(key->modifiers() != Qt::NoModifier, key->isAutoRepeat());
    }
    if (event->type() != QEvent::KeyPress && event->type() != QEvent::KeyRelease)
        return false;
    QKeyEvent key = zqAbstractHotkeyManager::inLatin(*static_cast<QKeyEvent*>(event));
    if (key.type() == QEvent::KeyPress && handleButtonKey(&key))
        return true;
    zqAbstractApp* page = m_appCore->currentApp();
    return !get_disableKeyInput() && page && !isForControl(key) && page->eventFilter(watched, &key);
}

/// Keys that a hotkey editor waits for, or that press a button; true when the key was one.
bool zqQmlContextObject::handleButtonKey(QKeyEvent* event)
{
    zqAbstractHotkeyManager* editor = m_appCore->hotkeyManager();
    if (editor && editor->get_isSetMode())
        return editor->setShortcut(event);
    const zqShortcutManager* hotkeys = m_appCore->shortcutManager();
    if (get_disableKeyInput() || !hotkeys || !zqAbstractHotkeyManager::isPlain(event) || event->text().isEmpty())
        return false;

    const zqShortcutItem button = hotkeys->getItemByShortcut(event->text(), zqShortcutItem::BUTTON_TYPE);
    if (!button.isValid())
        return false;
    // A key that is held is one click: it would switch the laser on and off, and leave it to chance.
    if (!event->isAutoRepeat())
        emit requestButtonActivate(button.id());
    return true;
}

void zqQmlContextObject::holdKeyInput(QObject* holder, bool hold)
{
    if (!holder || m_keyInputHolders.contains(holder) == hold)
        return;
    const bool before = get_disableKeyInput();
    if (hold) {
        connect(holder, &QObject::destroyed, this, [this](QObject* gone) { holdKeyInput(gone, false); });
        m_keyInputHolders.append(holder);
    } else {
        disconnect(holder, &QObject::destroyed, this, nullptr);
        m_keyInputHolders.removeOne(holder);
    }
    if (get_disableKeyInput() != before)
        emit disableKeyInputChanged(!before);
    emit openPopupChanged(); // also of one that has taken the keys from a field
}

QObject* zqQmlContextObject::openPopup() const
{
    for (auto holder = m_keyInputHolders.rbegin(); holder != m_keyInputHolders.rend(); ++holder)
        if ((*holder)->property("closePolicy").isValid()) // text fields have none
            return *holder;
    return nullptr;
}

void zqQmlContextObject::addNetworkLaser()
{
    QSettings* settings = appSettings();
    const auto answer = zqDialogs::instance()->askText(
        tr("Add Laser"), tr("Address:"), settings->value(LastAddressKey, DefaultAddress).toString());
    const QString address = answer.value_or(QString()).trimmed();
    if (address.isEmpty())
        return;
    settings->setValue(LastAddressKey, address);
    emit networkLaserRequested(address);
}

void zqQmlContextObject::resetSettings()
{
    if (!zqDialogs::instance()->confirm(tr("Reset settings"),
            tr("The laser goes off, and both projectors lose their safety zones, their power limit and their "
               "calibration. Reset all settings?")))
        return;
    m_laserController->switchOff();
    if (m_appCore->setup())
        m_appCore->setup()->restore(true);
    m_soundInputManager->resetToDefaltDevice();
}

void zqQmlContextObject::reportBug()
{
    openOutside(BugReportLink);
}

bool zqQmlContextObject::giveUpUnsaved()
{
    zqSettingsWrapper::instance()->sync();
    const QString folder = zqDiskWatch::instance()->troubledFolder();
    return folder.isEmpty()
        || zqDialogs::instance()->confirm(tr("End without saving?"),
            tr("Nothing can be saved in %1\nWhat you changed is lost when Ravelin ends now.\n"
               "Make room there or mend the permissions: it is saved by itself then.")
                .arg(folder));
}

QString zqQmlContextObject::undrawnLetters(const QString& text, int font) const
{
    QStringList letters;
    const zqSvgFontManager* fonts = zqSvgFontManager::instance();
    if (fonts)
        for (const zqSvgFontManager::Letter& letter : fonts->spell(font, text))
            if (!QChar::isSpace(letter.character) && !fonts->font(letter.font).has(letter.character))
                letters.append(QString::fromUcs4(&letter.character, 1));
    letters.removeDuplicates();
    return letters.join(' ');
}

void zqQmlContextObject::setDebugTrace(bool enabled)
{
    m_appCore->core()->filterManager()->tracerFilter()->enabled = enabled;
}

void zqQmlContextObject::showDebugWidget()
{
    auto* window = new zqDebugWidget(nullptr);
    window->setAttribute(Qt::WA_DeleteOnClose);
    window->show();
}
