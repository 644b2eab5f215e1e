#include "Guest.h"

#include "Luggage.h"
#include "zqAppCore.h"
#include "zqAudioDecoder.h"
#include "zqAutoPlayCtrl.h"
#include "zqBaseAppManager.h"
#include "zqCustomVisGroup.h"
#include "zqCustomVisGroupManager.h"
#include "zqLaserController.h"
#include "zqPlaylistsApp.h"
#include "zqSetup.h"
#include "zqVisualizationTask.h"

#include <QMetaProperty>
#include <QQuickWindow>

#include <algorithm>
#include <set>

static constexpr int DeedMs = 150;
static constexpr int HostMs = 3000;
static constexpr double AutoplaySeconds = 2;

/// Properties that are no control of the user's, or that leave the machine.
static const std::set<QByteArray> Untouched{"isActive", "isAutoMode", "isBlocked", "isEnabled", "isCheckUpdate",
    "isStayOnTop", "isSetMode", "isHandled", "selectedFxIndex"};

const std::vector<Guest::Deed> Guest::Deeds{
    {"another page", 2, &Guest::changePage},
    {"another effect", 10, &Guest::changeEffect},
    {"a setting", 20, &Guest::changeSetting},
    {"a new hotkey", 4, &Guest::bindHotkey},
    {"a key", 12, &Guest::pressKey},
    {"a held key", 12, &Guest::holdKey},
    {"the gamepad", 6, &Guest::useGamepad},
    {"a click", 10, &Guest::clickAnywhere},
    {"a control", 25, &Guest::useControl},
    {"a stroke", 8, &Guest::beginStroke},
    {"another window size", 1, &Guest::resizeWindow},
    {"the laser's switch", 2, &Guest::switchLaser},
    {"a controller", 2, &Guest::plugController},
    {"a playlist", 1, &Guest::makePlaylist},
    {"another mood of the web", 1, &Guest::changeWeb},
    {"other cameras", 1, &Guest::changeCameras},
};

Guest::Guest(unsigned seed, const QString& folder, Surroundings& surroundings)
    : m_chance(seed)
    , m_surroundings(surroundings)
    , m_folder(folder)
    , m_answers(m_chance, packFiles(folder))
{
    connect(&m_deedTimer, &QTimer::timeout, this, &Guest::act);
    connect(&m_tourTimer, &QTimer::timeout, this, &Guest::goOn);
    connect(&m_hostTimer, &QTimer::timeout, this, &Guest::keepPlaying);
}

void Guest::start()
{
    zqLaserController* laser = zqAppCore::instance()->core()->laserController();
    connect(laser, &zqLaserController::firstWanted, this, [laser] { laser->lightWithFirst(0); });
    keepPlaying();
    m_deedTimer.start(DeedMs);
    m_tourTimer.start(0);
    m_hostTimer.start(HostMs);
}

void Guest::act()
{
    int total = 0;
    for (const Deed& deed : Deeds)
        total += deed.weight;
    int draw = m_chance.any(total);
    for (const Deed& deed : Deeds) {
        draw -= deed.weight;
        if (draw < 0) {
            m_deed = deed.name;
            return (this->*deed.act)();
        }
    }
}

void Guest::goOn()
{
    m_deed = "the next content";
    const int stayMs = m_tour.showNext();
    // Autoplay moves on meanwhile, but not from a page that the guest has work on.
    zqAppCore::instance()->autoPlayCtrl()->global()->set_duration(std::max(AutoplaySeconds, stayMs / 1000.0));
    m_tourTimer.start(stayMs);
}

/// The host sees to it that the music plays, the laser is on and autoplay moves on.
void Guest::keepPlaying()
{
    zqAppCore* core = zqAppCore::instance();
    zqAutoPlay* autoPlay = core->autoPlayCtrl()->global();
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
        core->core()->audioDecoder()->start(m_folder + MusicFile);
    } else if (!core->core()->audioDecoder()->isActive()) {
        core->core()->audioDecoder()->start(m_folder + MusicFile, m_chance.any(50000));
    }
}

void Guest::changePage()
{
    const auto pages = zqAppCore::instance()->appManager()->apps()->items();
    zqAppCore::instance()->appManager()->setActiveApp(pages[m_chance.any(pages.size())]);
}

void Guest::changeEffect()
{
    zqFxManager* effects = zqAppCore::instance()->fxManager();
    if (m_chance.any(4) == 0)
        return effects->setCurrentGroupIndex(m_chance.any(effects->groups()->count()));
    zqFxGroup* group = effects->get_currentGroup();
    if (m_chance.any(3) == 0)
        group->nextRandom();
    else
        group->setCurrentEffectIndex(m_chance.any(group->effectsModel()->count()));
}

/// One control of the settings or of the page on show.
void Guest::changeSetting()
{
    if (m_chance.any(200) == 0)
        return zqAppCore::instance()->setup()->restore(true);
    QObject* page = zqAppCore::instance()->currentApp();
    QObject* owner = page && m_chance.any(2) ? page : zqAppCore::instance()->setup();
    const auto objects = owner->findChildren<zqPropertyObject*>();
    const int which = m_chance.any(objects.size() + 1);
    turn(which < objects.size() ? objects[which] : owner);
}

/// Gives one property of the object a value that its control could give it.
void Guest::turn(QObject* object)
{
    const QMetaObject* type = object->metaObject();
    const int first = QObject::staticMetaObject.propertyCount();
    const QMetaProperty property = type->property(first + m_chance.any(type->propertyCount() - first));
    if (!property.isWritable() || Untouched.count(property.name()) > 0)
        return;
    const QVariant min = object->property(QByteArray("min_") + property.name());
    const QVariant max = object->property(QByteArray("max_") + property.name());
    if (property.type() == QVariant::Bool)
        property.write(object, m_chance.any(2) == 1);
    else if (min.isValid() && max.isValid())
        property.write(object, min.toDouble() + (max.toDouble() - min.toDouble()) * m_chance.any(1001) / 1000);
}

zqVisGroup* Guest::anyGroup()
{
    const auto* playlists
        = dynamic_cast<zqPlaylistsApp*>(zqAppCore::instance()->appManager()->value("playlistsApp").value<QObject*>());
    const auto groups = playlists->groupManager()->allGroups();
    return groups[m_chance.any(groups.size())];
}

void Guest::bindHotkey()
{
    static const QString Keys = "0123456789abcdefghijklmnopqrstuvwxyz,./;[]";
    const QStringList contents = anyGroup()->manager()->ids();
    const QString key = Keys[m_chance.any(Keys.size())];
    if (m_chance.any(20) == 0)
        zqAppCore::instance()->shortcutManager()->reset();
    else if (!contents.isEmpty())
        zqAppCore::instance()->shortcutManager()->set(
            {contents[m_chance.any(contents.size())], zqShortcutItem::VISUALIZER_TYPE, m_chance.any(6), {}}, key);
}

void Guest::resizeWindow()
{
    static constexpr QSize Sizes[] = {{920, 400}, {1280, 800}, {1600, 900}};
    Hands::window()->resize(m_chance.of(Sizes));
}

void Guest::switchLaser()
{
    zqAppCore::instance()->core()->laserController()->togglePlay();
}

void Guest::makePlaylist()
{
    static constexpr int MostPlaylists = 6;
    const auto* playlists
        = dynamic_cast<zqPlaylistsApp*>(zqAppCore::instance()->appManager()->value("playlistsApp").value<QObject*>());
    zqCustomVisGroupManager* manager = playlists->groupManager()->customVisGroupManager();
    if (manager->groups()->count() >= MostPlaylists)
        return manager->removeCustomGroup(m_chance.any(manager->groups()->count()));
    QVector<zqCustomVisGroupItem> items;
    for (int i = m_chance.any(12); i >= 0; i--) {
        const zqVisGroup* group = anyGroup();
        const QStringList ids = group->manager()->ids();
        if (!ids.isEmpty() && !qobject_cast<const zqCustomVisGroup*>(group)) {
            const QString id = ids[m_chance.any(ids.size())];
            items.append({id, group->get_groupId(), id});
        }
    }
    manager->createCustomGroup("Evening " + QString::number(m_chance.any(1000)), items);
}
