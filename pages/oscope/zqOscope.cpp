#include "zqOscope.h"

#include "zqAutoPlayCtrl.h"
#include "zqColorStyleSetup.h"
#include "zqCore.h"
#include "zqRandomGenerator.h"
#include "zqService.h"
#include "zqSetup.h"
#include "zqTools.h"
#include "zqVisualizationTask.h"

#include <QDir>

/// Below the resource folder's "music", in the order of `zqOscope::Mode`.
static constexpr const char* Collections[] = {"harmonies", "drawings"};
static constexpr size_t MaxHistory = 1000;

zqOscope::zqOscope(QObject* parent)
    : zqStoredObject(parent)
{
    for (size_t i = 0; i < m_players.size(); ++i)
        m_players[i] = createMusicPlayer(Collections[i]);
    m_activeMusicPlayer = m_players[First];

    connect(this, &zqOscope::modeChanged, this, &zqOscope::onModeChanged);
    connect(this, &zqOscope::isActiveChanged, this, &zqOscope::onActiveChanged);
    store("mode", "oscope/mode", First, {}, First);
    restoreStored();
    m_modeHistory.push_back(m_mode);
    followSteps();
    // New content gets new colours.
    if (const auto* setup = findService<zqSetup>()) {
        zqColorStyleSetup* colours = setup->colorStyle();
        connect(this, &zqOscope::activeMusicPlayerChanged, colours, &zqColorStyleSetup::update);
        for (const zqMusicPlayer* player : m_players)
            connect(player, &zqMusicPlayer::currentIndexChanged, colours, &zqColorStyleSetup::update);
    }
}

/// A step that the user takes turns the player to another track, also when it brings the page on show: it is meant to
/// be seen.
void zqOscope::followSteps()
{
    const auto* holder = findService<zqAutoPlayCtrl>();
    if (!holder)
        return;
    const auto play = [this] {
        if (get_isActive())
            get_activeMusicPlayer()->play();
    };
    connect(holder->global(), &zqAutoPlay::nextTriggered, this, play);
    // On the way back the page before makes room only after the step.
    connect(holder->global(), &zqAutoPlay::previousTriggered, this, play, Qt::QueuedConnection);
    // The arrow keys ask the player itself, which is still busy with the change.
    for (const zqMusicPlayer* player : m_players)
        connect(player, &zqMusicPlayer::currentIndexChanged, this, play, Qt::QueuedConnection);
}

static QStringList getTrackList(const QString& folderName)
{
    const QDir folder(zqTools::resourceDir() + "/music/" + folderName);
    QStringList tracks;
    for (const QFileInfo& file : folder.entryInfoList({"*.mp3", "*.wav"}, QDir::Files, QDir::Unsorted))
        tracks.append(file.absoluteFilePath());
    return tracks;
}

zqMusicPlayer* zqOscope::createMusicPlayer(const QString& folderName)
{
    auto* player = new zqMusicPlayer(this);
    player->addTracks(getTrackList(folderName));
    connect(player, &zqMusicPlayer::stateChanged, this, &zqOscope::onMusicPlayerStateChanged);
    return player;
}

void zqOscope::onModeChanged(int mode)
{
    qDebug() << "Oscope mode " << mode;
    for (zqMusicPlayer* player : m_players)
        player->stop();
    get_activeMusicPlayer()->set_isActive(false);
    update_activeMusicPlayer(m_players[size_t(mode)]);
    get_activeMusicPlayer()->set_isActive(get_isActive());
}

void zqOscope::onMusicPlayerStateChanged(int state)
{
    draw(state == zqMusicPlayer::Playing);
}

/// A player may end after the next page has begun to draw: only the own figure is taken away.
void zqOscope::draw(bool isDrawn)
{
    zqVisualizationTask* task = zqCore::instance()->task();
    if (isDrawn)
        task->setVisualizer(&m_visualizer, 0);
    else if (task->getBaseVisualizer() == &m_visualizer)
        task->setVisualizer(nullptr, 0);
}

void zqOscope::onActiveChanged(bool isActive)
{
    zqMusicPlayer* player = get_activeMusicPlayer();
    if (!isActive) {
        player->set_isActive(false);
        m_hold.giveBack();
        player->stop();
        return;
    }
    if (player->get_state() != zqMusicPlayer::Playing)
        zqCore::instance()->task()->setVisualizer(nullptr, 0);
    if (m_isAutoAppMode) {
        player->next();
        player->set_isActive(true);
        player->play();
        return;
    }
    player->set_isActive(true);
    m_hold.take();
}

void zqOscope::setAutoAppMode(bool autoAppMode)
{
    m_isAutoAppMode = autoAppMode;
    for (zqMusicPlayer* player : m_players)
        player->setAutoAppMode(autoAppMode);
}

void zqOscope::setSoundEnabled(bool isSoundEnabled)
{
    for (zqMusicPlayer* player : m_players)
        player->setMuted(!isSoundEnabled);
}

void zqOscope::next()
{
    set_mode(zqRandomGenerator::instance()->generate(First, Last));
    m_modeHistory.push_back(get_mode());
    if (m_modeHistory.size() > MaxHistory)
        m_modeHistory.pop_front();
    get_activeMusicPlayer()->next();
    get_activeMusicPlayer()->play();
}

void zqOscope::previous()
{
    if (m_modeHistory.size() > 1) {
        m_modeHistory.pop_back();
        set_mode(m_modeHistory.back());
    }
    get_activeMusicPlayer()->previous();
    get_activeMusicPlayer()->play();
}
