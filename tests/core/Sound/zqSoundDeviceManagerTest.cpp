#include "zqSoundDeviceManager.h"

#include "zqMidiInfo.h"
#include "zqQAudioInputDevice.h"
#include "zqSoundAnalyzer.h"

#include <QElapsedTimer>
#include <QSettings>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <gtest/gtest.h>

namespace {
const zqSoundDeviceInfo Stub(zqSoundDeviceInfo::Stub, "Stub");
const zqSoundDeviceInfo Gone(zqSoundDeviceInfo::AudioInput, "No such microphone");

class DeviceManager : public testing::Test
{
protected:
    zqSoundDeviceManager manager;
};
} // namespace

TEST_F(DeviceManager, keepsBlocksComingWithoutAnInput)
{
    EXPECT_EQ(manager.getAvailableDevices(0).last(), Stub);
    QSignalSpy blocks(manager.analyzer(), &zqSoundAnalyzer::audioBlockUpdated);
    EXPECT_TRUE(blocks.wait(1000));
    manager.deleteAudioInput();
    QCoreApplication::processEvents();
    blocks.clear();
    EXPECT_FALSE(blocks.wait(100));
}

TEST_F(DeviceManager, fillsInSilenceWhileTheInputDeliversNothing)
{
    QSignalSpy blocks(manager.analyzer(), &zqSoundAnalyzer::audioBlockUpdated);
    for (int stall = 0; stall < 2; ++stall) {
        emit manager.findChild<zqQAudioInputDevice*>()->soundUpdated(nullptr, 0);
        QCoreApplication::sendPostedEvents();
        blocks.clear();
        QElapsedTimer sinceDelivery;
        sinceDelivery.start();
        EXPECT_TRUE(blocks.wait());
        EXPECT_GT(sinceDelivery.elapsed(), 100) << "no silence is mixed into sound that flows";
    }
}

TEST_F(DeviceManager, goesOnWithTheOldInputWhenTheNewOneFails)
{
    QSignalSpy errors(&manager, &zqSoundDeviceManager::error);
    manager.setDeviceInfo(Stub);
    manager.setDeviceInfo(Stub);
    manager.setDeviceInfo(Gone);

    EXPECT_EQ(manager.getDeviceInfo(), Stub);
    ASSERT_EQ(errors.size(), 1);
    EXPECT_EQ(errors[0][0].toString(), "Error, can't open: No such microphone");
    QSignalSpy blocks(manager.analyzer(), &zqSoundAnalyzer::audioBlockUpdated);
    EXPECT_TRUE(blocks.wait(1000));

    manager.setDeviceInfo({});
    EXPECT_EQ(manager.getDeviceInfo(), zqSoundDeviceInfo());
}

TEST(zqSoundDeviceInfo, comesBackFromTheSettingsFile)
{
    zqSoundDeviceManager::registerMetaType();
    const QTemporaryDir folder;
    const QString file = folder.filePath("config.ini");
    const zqSoundDeviceInfo descriptions[]
        = {{zqSoundDeviceInfo::AudioInput, "Mic, Größe 2"}, zqMidiInfo(77, "Keys").toSoundDeviceInfo(), {}};
    for (const zqSoundDeviceInfo& description : descriptions) {
        QSettings(file, QSettings::IniFormat).setValue("sound/info", QVariant::fromValue(description));
        const QVariant stored = QSettings(file, QSettings::IniFormat).value("sound/info");
        EXPECT_EQ(stored.value<zqSoundDeviceInfo>(), description) << description.name().toStdString();
        EXPECT_EQ(stored, QVariant::fromValue(description));
    }
}
