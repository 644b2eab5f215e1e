#include "Guest.h"

#include "quarrixsimulation.h"
#include "zqAppCore.h"
#include "zqAudioDecoder.h"
#include "zqAutoPlayCtrl.h"
#include "zqBaseAppManager.h"
#include "zqCustomVisGroup.h"
#include "zqCustomVisGroupManager.h"
#include "zqGamesApp.h"
#include "zqLaserController.h"
#include "zqPlaylistsApp.h"
#include "zqSetup.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QMetaProperty>
#include <QQmlApplicationEngine>
#include <QQuickWindow>
#include <QTest>

#include <algorithm>

static constexpr int DeedMs = 150;
static constexpr int ContentMs = 700;
static constexpr int HostMs = 3000;
static constexpr double AutoplaySeconds = 2;
static constexpr int MostControllers = 3;

/// Properties that are no control of the user's, or that leave the machine.
static const std::set<QByteArray> Untouched{"isActive", "isAutoMode", "isBlocked", "isEnabled", "isCheckUpdate",
    "isStayOnTop", "isSetMode", "isHandled", "selectedFxIndex"};

Guest::Guest(unsigned seed, const QString& musicPath)
    : m_random(seed)
    , m_musicPath(musicPath)
{
    const QString sources = CONTENT_SOURCES;
    m_dialogs.files = QStringList{sources + "/svg/test/quarrix-red.svg"};
    addDeeds();
    connect(&m_deedTimer, &QTimer::timeout, this, &Guest::act);
    connect(&m_tourTimer, &QTimer::timeout, this, &Guest::showNext);
    connect(&m_hostTimer, &QTimer::timeout, this, &Guest::keepPlaying);
}

void Guest::addDeeds()
{
    m_deeds = {
        {"another page", 2,
            [this] {
                changePage();
            }},
        {"another effect", 10,
            [this] {
                changeEffect();
            }},
        {"a setting", 20,
            [this] {
                changeSetting();
            }},
        {"a new hotkey", 4,
            [this] {
                bindHotkey();
            }},
        {"a key", 12,
            [this] {
                pressKey();
            }},
        {"a click", 15,
            [this] {
                click();
            }},
        {"another window size", 1,
            [this] {
                resizeWindow();
            }},
        {"the laser's switch", 2,
            [this] {
                switchLaser();
            }},
        {"a controller", 2,
            [this] {
                plugController();
            }},
        {"a playlist", 1,
            [this] {
                makePlaylist();
            }},
    };
}

void Guest::start()
{
    keepPlaying();
    m_deedTimer.start(DeedMs);
    m_tourTimer.start(ContentMs);
    m_hostTimer.start(HostMs);
}

void Guest::act()
{
    int total = 0;
    for (const Deed& deed : m_deeds)
        total += deed.weight;
    int draw = any(total);
    for (const Deed& deed : m_deeds) {
        draw -= deed.weight;
        if (draw < 0) {
            m_deed = deed.name;
            return deed.act();
        }
    }
}

/// The host sees to it that the music plays, the laser is on and autoplay moves on.
void Guest::keepPlaying()
{
    zqAppCore* core = zqAppCore::instance();
    zqAutoPlay* autoPlay = core->autoPlayCtrl()->global();
    autoPlay->set_duration(AutoplaySeconds);
    if (!autoPlay->playMode()->get_isPlaying())
        autoPlay->playMode()->enableAutoplay();

    zqLaserController* laser = core->core()->laserController();
    if (!laser->get_isActive())
        laser->togglePlay();

    // The track is a minute long; from its end on the decoder is silent.
    static constexpr int Rounds = 55000 / HostMs;
    static int round = 0;
    core->core()->task()->setSoundSource(zqVisualizationTask::MusicFile);
    if (round++ % Rounds == 0) {
        core->core()->audioDecoder()->stop();
        core->core()->audioDecoder()->start(m_musicPath);
    } else if (!core->core()->audioDecoder()->isActive()) {
        core->core()->audioDecoder()->start(m_musicPath, any(50000));
    }
}

void Guest::planTour()
{
    for (zqAbstractApp* page : zqAppCore::instance()->appManager()->apps()->items()) {
        const auto visit = [page] {
            zqAppCore::instance()->appManager()->setActiveApp(page);
        };
        if (auto* games = qobject_cast<zqGamesApp*>(page)) {
            for (int game = 0; game < games->gameManager()->games().size(); game++)
                m_tour.emplace_back([=] {
                    visit();
                    games->gameManager()->set_currentGameIndex(game);
                });
        } else if (auto* groups = qobject_cast<zqVisGroupApp*>(page)) {
            for (int group = 0; group < groups->visGroups()->count(); group++)
                for (const QString& id : groups->visGroups()->at(group)->manager()->ids())
                    m_tour.emplace_back([=] {
                        visit();
                        groups->set_currentIndex(group);
                        if (groups->get_visGroup())
                            groups->get_visGroup()->setCurrentVisualizer(id);
                    });
        } else {
            m_tour.emplace_back(visit);
        }
    }
    std::shuffle(m_tour.begin(), m_tour.end(), m_random);
    m_known = int(m_tour.size());
}

void Guest::showNext()
{
    if (m_tour.empty())
        planTour();
    const auto step = std::move(m_tour.back());
    m_tour.pop_back();
    m_deed = "the next content";
    step();
    if (const zqVisualizer* content = zqAppCore::instance()->core()->task()->getTopVisualizer())
        m_shown.insert(content->visualizerName());
}

void Guest::changePage()
{
    const auto pages = zqAppCore::instance()->appManager()->apps()->items();
    zqAppCore::instance()->appManager()->setActiveApp(pages[any(pages.size())]);
}

void Guest::changeEffect()
{
    zqFxManager* effects = zqAppCore::instance()->fxManager();
    if (any(4) == 0)
        return effects->setCurrentGroupIndex(any(effects->groups()->count()));
    zqFxGroup* group = effects->get_currentGroup();
    if (any(3) == 0)
        group->nextRandom();
    else
        group->setCurrentEffectIndex(any(group->effectsModel()->count()));
}

/// One control of the settings or of the page on show.
void Guest::changeSetting()
{
    if (any(200) == 0)
        return zqAppCore::instance()->setup()->restore(true);
    QObject* page = zqAppCore::instance()->currentApp();
    QObject* owner = page && any(2) ? page : zqAppCore::instance()->setup();
    const auto objects = owner->findChildren<zqPropertyObject*>();
    const int which = any(objects.size() + 1);
    turn(which < objects.size() ? objects[which] : owner);
}

/// Gives one property of the object a value that its control could give it.
void Guest::turn(QObject* object)
{
    const QMetaObject* type = object->metaObject();
    const int first = QObject::staticMetaObject.propertyCount();
    const QMetaProperty property = type->property(first + any(type->propertyCount() - first));
    if (!property.isWritable() || Untouched.count(property.name()) > 0)
        return;
    const QVariant min = object->property(QByteArray("min_") + property.name());
    const QVariant max = object->property(QByteArray("max_") + property.name());
    if (property.type() == QVariant::Bool)
        property.write(object, any(2) == 1);
    else if (min.isValid() && max.isValid())
        property.write(object, min.toDouble() + (max.toDouble() - min.toDouble()) * any(1001) / 1000);
}

zqVisGroup* Guest::anyGroup()
{
    const auto* playlists
        = dynamic_cast<zqPlaylistsApp*>(zqAppCore::instance()->appManager()->value("playlistsApp").value<QObject*>());
    const auto groups = playlists->groupManager()->allGroups();
    return groups[any(groups.size())];
}

void Guest::bindHotkey()
{
    static const QString Keys = "0123456789abcdefghijklmnopqrstuvwxyz,./;[]";
    const QStringList contents = anyGroup()->manager()->ids();
    const QString key = Keys[any(Keys.size())];
    if (any(20) == 0)
        zqAppCore::instance()->shortcutManager()->reset();
    else if (!contents.isEmpty())
        zqAppCore::instance()->shortcutManager()->set(
            {contents[any(contents.size())], zqShortcutItem::VISUALIZER_TYPE, any(6), {}}, key);
}

QQuickWindow* Guest::window() const
{
    const auto windows = zqAppCore::instance()->qmlEngine()->rootObjects();
    return windows.isEmpty() ? nullptr : qobject_cast<QQuickWindow*>(windows.constFirst());
}

void Guest::pressKey()
{
    static const std::vector<int> Named{Qt::Key_Escape, Qt::Key_Escape, Qt::Key_Space, Qt::Key_Return, Qt::Key_Left,
        Qt::Key_Right, Qt::Key_Up, Qt::Key_Down, Qt::Key_Tab, Qt::Key_Backspace, Qt::Key_Delete, Qt::Key_PageDown};
    const int key = any(2) ? Named[size_t(any(int(Named.size())))] : Qt::Key_0 + any(Qt::Key_Z - Qt::Key_0);
    QTest::keyClick(window(), Qt::Key(key));
}

void Guest::click()
{
    const QPoint place(any(window()->width()), any(window()->height()));
    QTest::mouseClick(window(), any(8) ? Qt::LeftButton : Qt::RightButton, {}, place);
    window()->show();
}

void Guest::resizeWindow()
{
    static constexpr QSize Sizes[] = {{920, 400}, {1280, 800}, {1600, 900}};
    window()->resize(Sizes[any(3)]);
}

void Guest::switchLaser()
{
    zqAppCore::instance()->core()->laserController()->togglePlay();
}

void Guest::plugController()
{
    const auto devices = quarrix::simulation::pluggedIn();
    if (devices.empty() || (int(devices.size()) < MostControllers && any(2)))
        quarrix::simulation::plugIn("SIM-" + std::to_string(m_random()));
    else if (any(2))
        quarrix::simulation::pullOut(devices[size_t(any(int(devices.size())))]);
    else
        devices[size_t(any(int(devices.size())))]->failNextSend();
}

void Guest::makePlaylist()
{
    static constexpr int MostPlaylists = 6;
    const auto* playlists
        = dynamic_cast<zqPlaylistsApp*>(zqAppCore::instance()->appManager()->value("playlistsApp").value<QObject*>());
    zqCustomVisGroupManager* manager = playlists->groupManager()->customVisGroupManager();
    if (manager->groups()->count() >= MostPlaylists)
        return manager->removeCustomGroup(any(manager->groups()->count()));
    QVector<zqCustomVisGroupItem> items;
    for (int i = any(12); i >= 0; i--) {
        const zqVisGroup* group = anyGroup();
        const QStringList ids = group->manager()->ids();
        if (!ids.isEmpty() && !qobject_cast<const zqCustomVisGroup*>(group)) {
            const QString id = ids[any(ids.size())];
            items.append({id, group->get_groupId(), id});
        }
    }
    manager->createCustomGroup("Evening " + QString::number(any(1000)), items);
}
