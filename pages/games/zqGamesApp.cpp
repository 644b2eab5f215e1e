#include "zqGamesApp.h"

#include "zqFxManager.h"
#include "zqService.h"

#include <QKeyEvent>
#include <qqml.h>

zqGamesApp::zqGamesApp(const std::vector<zqGameMaker>& games, QObject* parent)
    : zqAbstractApp("gamesApp", tr("Games"), parent)
    , m_gameManager(new zqGameManager(games, this))
    , m_demoPlayer(new zqDemoPlayer(this))
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
{
    qmlRegisterAnonymousType<zqGamesApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqGameManager>("Corvane", 1);
    qmlRegisterAnonymousType<zqDemoPlayer>("Corvane", 1);
    hasFxSupport = true;
    update_hasAutoMode(true);
    update_hasArrowKeys(true);
    update_qml("qrc:/qml/ZqGamesApp.qml");
    m_demoPlayer->init(m_gameManager);

    store("soundEnabled", "gamesApp/soundEnabled", false, [this] { m_gameManager->set_soundEnabled(m_soundEnabled); });
    store("isJoystick", "gamesApp/isJoystick", false);
    restoreStored();

    m_demoPlayer->setSoundEnabled(get_isAutoSoundEnabled());
    connect(this, &zqGamesApp::isAutoSoundEnabledChanged, m_demoPlayer, &zqDemoPlayer::setSoundEnabled);

    connect(this, &zqGamesApp::isAutoModeChanged, this, &zqGamesApp::updateMode);
    connect(m_autoPlayListener, &zqAutoPlayListener::isPlayingChanged, this, &zqGamesApp::updateMode);
    connect(this, &zqGamesApp::modeChanged, this, &zqGamesApp::updateActivity);
    connect(this, &zqGamesApp::modeChanged, this, &zqGamesApp::updateContent);
    connect(m_gameManager, &zqGameManager::activeGameChanged, this, &zqGamesApp::updateContent);
    connect(m_demoPlayer, &zqDemoPlayer::currentGameChanged, this, &zqGamesApp::updateContent);
    updateContent();
}

/// Autoplay that goes on with new effects alone leaves the demo on show as it is.
void zqGamesApp::updateMode()
{
    if (get_isAutoMode())
        set_mode(Demo);
    else if (!m_autoPlayListener->get_isPlaying())
        set_mode(Play);
}

void zqGamesApp::updateContent()
{
    const zqAbstractGame* game = get_mode() == Play ? m_gameManager->get_activeGame() : m_demoPlayer->get_currentGame();
    update_contentTitle(game ? game->title() : QString());
    update_contentIcon(game ? zqGameModel::icon(game) : QString());
}

void zqGamesApp::startApp()
{
    updateActivity();
}

void zqGamesApp::stopApp()
{
    updateActivity();
}

void zqGamesApp::updateActivity()
{
    const bool isPlay = get_mode() == Play;
    m_gameManager->update_isActive(get_isActive() && isPlay);
    m_demoPlayer->set_isActive(get_isActive() && !isPlay);
    m_autoPlayListener->set_isActive(get_isActive());
    get_isActive() && isPlay ? m_hold.take() : m_hold.giveBack();
}

static void changeRandomEffect()
{
    if (auto* effects = findService<zqFxManager>())
        effects->nextIfRandom();
}

void zqGamesApp::next()
{
    if (get_mode() == Play)
        return nextInSequence();
    m_demoPlayer->steps()->nextAs(m_autoPlayListener->playMode());
    changeRandomEffect();
}

void zqGamesApp::previous()
{
    if (get_mode() == Play)
        return previousInSequence();
    m_demoPlayer->steps()->previous();
    changeRandomEffect();
}

void zqGamesApp::nextInSequence()
{
    if (get_mode() == Play)
        m_gameManager->next();
    else
        m_demoPlayer->next();
    changeRandomEffect();
}

void zqGamesApp::previousInSequence()
{
    if (get_mode() == Play)
        m_gameManager->previous();
    else
        m_demoPlayer->previous();
    changeRandomEffect();
}

/// While a game is played it takes every key that is no hotkey.
bool zqGamesApp::handleKeyPress(QKeyEvent* event)
{
    return m_gameManager->eventFilter(this, event);
}

bool zqGamesApp::handleKeyRelease(QKeyEvent* event)
{
    return m_gameManager->eventFilter(this, event);
}

void zqGamesApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    restoreStored(true);
    m_gameManager->resetSettings();
}
