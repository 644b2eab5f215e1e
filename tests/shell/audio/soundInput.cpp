#include "HummingServer.h"
#include "ScriptedDialogs.h"
#include "Settings.h"
#include "zqMusicManager.h"
#include "zqSoundInputManager.h"

#include <QSignalSpy>
#include <gtest/gtest.h>

static const zqSoundDeviceInfo Silence(zqSoundDeviceInfo::Stub, "Silence");
static const zqSoundDeviceInfo Unplugged(zqSoundDeviceInfo::AudioInput, "Unplugged");

struct SoundInput : testing::Test
{
    /// Devices of this machine may be listed before ours.
    int list(const zqSoundDeviceInfo& device)
    {
        manager.soundInputModel()->append(device);
        return manager.soundInputModel()->rowCount() - 1;
    }
    static zqSoundDeviceInfo stored() { return settings().value("sound/info").value<zqSoundDeviceInfo>(); }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    zqSoundDeviceManager devices;
    zqMusicManager music;
    zqSoundInputManager manager{&devices, &music, nullptr};
};

TEST_F(SoundInput, RemembersTheUsersChoice)
{
    EXPECT_TRUE(manager.get_isActive());
    EXPECT_FALSE(settings().contains("sound/info"));
    list({zqSoundDeviceInfo::Stub, "First"});
    const int row = list(Silence);
    manager.doSetCurrentSoundInput(row);
    EXPECT_EQ(manager.get_currentSoundInputIndex(), row);
    EXPECT_EQ(devices.getDeviceInfo(), Silence);
    EXPECT_EQ(stored(), Silence);

    manager.resetToDefaltDevice();
    EXPECT_FALSE(settings().contains("sound/info"));
    EXPECT_NE(manager.get_currentSoundInputIndex(), row);
    EXPECT_EQ(devices.getDeviceInfo(), manager.soundInputModel()->deviceInfo(manager.get_currentSoundInputIndex()));
}

TEST_F(SoundInput, KeepsTheOldInputWhenTheNewOneFails)
{
    const int row = list(Silence);
    manager.doSetCurrentSoundInput(row);
    QSignalSpy moved(&manager, &zqSoundInputManager::currentSoundInputIndexChanged);
    manager.doSetCurrentSoundInput(list(Unplugged));
    EXPECT_EQ(dialogs.titles, QStringList("Sound input device error"));
    EXPECT_EQ(devices.getDeviceInfo(), Silence);
    ASSERT_FALSE(moved.empty()) << "the box stays on the input that failed";
    EXPECT_EQ(moved.last()[0], row);
    EXPECT_EQ(stored(), Silence);
}

TEST_F(SoundInput, IgnoresChoicesWhileItRests)
{
    const int row = list(Silence);
    manager.deactivate();
    manager.doSetCurrentSoundInput(row);
    EXPECT_EQ(devices.getDeviceInfo(), zqSoundDeviceInfo());
    manager.activate();
    for (int outside : {-1, row + 1})
        manager.doSetCurrentSoundInput(outside);
    EXPECT_FALSE(settings().contains("sound/info"));
}

TEST(SoundInputAtTheStart, ServesForAnAbsentOneUntilThatIsBack)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    const FreshSettings fresh;
    const HummingServer server;
    const QVariant choice = QVariant::fromValue(Unplugged);
    settings().setValue("sound/info", choice);
    zqSoundDeviceManager devices;
    const zqMusicManager music;
    const zqSoundInputManager manager(&devices, &music, nullptr);
    EXPECT_TRUE(QTest::qWaitFor([&] { return devices.getDeviceInfo().name() == "hum"; }));
    EXPECT_EQ(settings().value("sound/info"), choice);
}

TEST(SoundInputThatIsUnplugged, GivesWayToTheOneThatIsHeard)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    const FreshSettings fresh;
    const HummingServer server;
    const auto plug = [] {
        QProcess::execute("pactl", {"load-module", "module-null-source", "source_name=card"});
    };
    plug();
    zqSoundDeviceManager devices;
    const zqMusicManager music;
    zqSoundInputManager manager(&devices, &music, nullptr);
    const QVariant card = QVariant::fromValue(zqSoundDeviceInfo(zqSoundDeviceInfo::AudioInput, "card"));
    const auto isShown = [&](const char* name) {
        const auto shown = [&] {
            return manager.soundInputModel()->deviceInfo(manager.get_currentSoundInputIndex()).name();
        };
        return QTest::qWaitFor([&] { return shown() == name; });
    };
    manager.doSetCurrentSoundInput(manager.soundInputModel()->indexOf(card.value<zqSoundDeviceInfo>()));
    ASSERT_TRUE(isShown("card"));

    QProcess::execute("pactl", {"unload-module", "module-null-source"});
    EXPECT_TRUE(isShown("hum"));
    EXPECT_EQ(settings().value("sound/info"), card) << "it is still the user's choice";
    plug();
    EXPECT_TRUE(isShown("card"));
}

TEST_F(SoundInput, FollowsTheLevelBeforeTheGate)
{
    music.setRealSoundLevel(42);
    emit music.updated();
    EXPECT_EQ(manager.get_soundLevel(), 42);
}

TEST(SoundDeviceList, FindsDevicesByTypeAndName)
{
    zqSoundDeviceInfoModel model;
    model.append(Unplugged);
    model.append({zqSoundDeviceInfo::Midi, "Unplugged", 7});
    EXPECT_EQ(model.indexOf({zqSoundDeviceInfo::Midi, "Unplugged", 8}), 1);
    EXPECT_EQ(model.data(model.index(1), zqSoundDeviceInfoModel::typeRole), "Midi");
    EXPECT_FALSE(model.data(model.index(2), Qt::DisplayRole).isValid());
    model.remove(Silence);
    model.remove(Unplugged);
    EXPECT_EQ(model.rowCount(), 1);
    EXPECT_EQ(model.deviceInfo(1), zqSoundDeviceInfo());
}
