#include "OutputTest.h"
#include "zqDiskWatch.h"
#include "zqHardwareManager.h"
#include "zqUsbHardware.h"
#include "zqUsbHardwareManager.h"

#include <QRegularExpression>

#include <map>
#include <random>

using namespace std::chrono_literals;

namespace {

/// People plug projectors in, pull them out and switch the laser on: who shines, and by whose limits?
class Places : public OutputTest
{
protected:
    struct Scene
    {
        const char* deeds;
        const char* light;
    };

    struct Projector
    {
        QString serialNumber;
        std::shared_ptr<quarrix::SimulatedDevice> device;
    };

    Places()
    {
        limitFirstPlace();
        startProgram();
    }

    /// With what the settings know.
    void startProgram()
    {
        QCoreApplication::sendPostedEvents();
        m_worker.reset();
        m_hardware = std::make_unique<zqHardwareManager>(&m_filters);
        m_worker = std::make_unique<zqUsbDataWorker>(m_hardware.get(), &m_buffers, &m_simulator);
        m_worker->setPreviewFeed(false);
        QObject::connect(m_hardware->usb(), &zqUsbHardwareManager::firstWanted, m_hardware->usb(),
            [this](const QStringList& serialNumbers) { m_asked = serialNumbers; });
    }

    void wait(std::chrono::milliseconds time) { run(*m_worker, time, 100ms); }

    void setOn(bool isOn)
    {
        m_asked.clear();
        m_hardware->setConnectedDevicesActive(isOn);
        m_worker->setActiveTransfer(isOn);
        run(*m_worker, 20ms);
    }

    /// "sleep": the machine wakes an hour later, and finds everybody plugged in anew; after a "nap", it is half a
    /// second. "+A" plugs in the projector with the serial number A, "-A" pulls it out, and with "~A" it misses a call;
    /// "_" has no number. "(A" plugs in one that can't be set up before ")A". With "!A" the call waits in vain until
    /// the projector is plugged in anew. "on" is off and on again. "=1" answers that the first of those asked about is
    /// Laser 1, "=0" that none of them is. "zones" opens the page that shows those of Laser 1, and "back" leaves it.
    /// "burn" opens one that is for a single beam, and "show" another one.
    void act(const QString& deed)
    {
        m_deeds.append(deed);
        const QString serialNumber = deed.mid(1).remove('_');
        if (deed == "on") {
            setOn(false);
            setOn(true);
        } else if (deed == "off") {
            setOn(false);
        } else if (deed == "restart") {
            startProgram();
        } else if (deed == "swap") {
            setOn(false);
            m_hardware->usb()->swapPlaces();
        } else if (deed == "late") {
            wait(zqUsbHardwareManager::LongestSlip);
        } else if (deed == "sleep" || deed == "nap") {
            for (Projector& projector : m_projectors) {
                quarrix::simulation::pullOut(projector.device);
                projector.device = quarrix::simulation::plugIn(projector.serialNumber.toStdString());
            }
            m_now += deed == "nap" ? 500ms : 1h;
        } else if (deed == "zones" || deed == "back") {
            m_hardware->setExplicitActiveDevice(deed == "zones" ? zqPlaces::First : zqPlaces::None);
        } else if (deed == "burn" || deed == "show") {
            setOn(false);
            m_hardware->usb()->setOnlyFirst(deed == "burn");
        } else if (deed[0] == '=') {
            if (m_hardware->usb()->setFirst(serialNumber.toInt() - 1))
                act("on");
        } else if (deed[0] == '+' || deed[0] == '(') {
            m_projectors.push_back({serialNumber, quarrix::simulation::plugIn(serialNumber.toStdString())});
            m_projectors.back().device->setPluggedIn(deed[0] == '+');
        } else if (deed[0] == ')') {
            for (const Projector& projector : m_projectors) {
                if (projector.serialNumber == serialNumber)
                    projector.device->setPluggedIn(true);
            }
        } else {
            const auto projector = std::find_if(m_projectors.begin(), m_projectors.end(),
                [&](const Projector& candidate) { return candidate.serialNumber == serialNumber; });
            if (deed[0] == '~') {
                projector->device->failNextSend();
            } else if (deed[0] == '!') {
                projector->device->failNextSend([projector, device = projector->device] {
                    std::this_thread::sleep_for(zqUsbHardwareManager::ShortestSlip);
                    quarrix::simulation::pullOut(device);
                    projector->device = quarrix::simulation::plugIn(projector->serialNumber.toStdString());
                });
            } else {
                quarrix::simulation::pullOut(projector->device);
                m_projectors.erase(projector);
            }
        }
        wait(m_pause);
    }

    /// More light than the first place allows.
    static bool isFull(const quarrix::ReceivedSample& sample) { return sample.greenRed >> 8 > 60; }

    /// Who shines, and by the limits of which place, as "A1 B2"; or whom the user is asked about, as "A _?".
    std::string light()
    {
        if (!m_asked.isEmpty())
            return m_asked.replaceInStrings(QRegularExpression("^$"), "_").join(' ').toStdString() + "?";
        std::map<const Projector*, int> places;
        for (int look = 0; look < 20; look++) {
            run(*m_worker, 1ms);
            for (const Projector& projector : m_projectors) {
                const auto sample = projector.device->shown();
                const bool isLimited = !isFull(sample) && sample.x < 2100;
                if (!sample.isDark())
                    places[&projector] = std::max(places[&projector], isLimited ? 1 : 2);
            }
        }
        QStringList lit;
        for (const auto& [projector, place] : places)
            lit.append((projector->serialNumber.isEmpty() ? "_" : projector->serialNumber) + QString::number(place));
        return lit.join(' ').toStdString();
    }

    std::string deeds() const { return m_deeds.join(' ').toStdString(); }

    void play(const std::vector<Scene>& story)
    {
        for (const Scene& scene : story) {
            for (const QString& deed : QString(scene.deeds).split(' '))
                act(deed);
            EXPECT_EQ(light(), scene.light) << "after " << deeds();
        }
    }

    std::unique_ptr<zqHardwareManager> m_hardware;
    std::unique_ptr<zqUsbDataWorker> m_worker;
    std::vector<Projector> m_projectors; ///< in the order in which they were plugged in
    QStringList m_asked; ///< about these serial numbers
    QStringList m_deeds;
    std::chrono::milliseconds m_pause{1100}; ///< after a deed; by then, the program has looked who is there
};

} // namespace

TEST_F(Places, AreThoseWhereTheLaserLastLitSomebody)
{
    play({{"+A +B on =1", "A1 B2"}, {"-A +A on", "B2 A1"}, {"-B on", "A1"}, {"-A +B +A on", "B2 A1"},
        {"restart on", "B2 A1"}});
}

TEST_F(Places, AreOpenWhileLaser1IsNotThere)
{
    play({{"+A +B on =1", "A1 B2"}, {"-A on", "B?"}, {"on", "B?"}, {"=0", "B2"}, {"restart on", "B2"},
        {"-B +B on", "B2"}, {"+A on", "B A?"}, {"=2", "B2 A1"}, {"-A on", "B?"}, {"=1", "B1"}, {"-B +A on", "A?"}});
}

TEST_F(Places, AreOpenOnceAStrangerWasBesideTheOthers)
{
    play({{"+A +B on =1", "A1 B2"}, {"-B +C on", "A C?"}, {"=1", "A1 C2"}, {"-C +B on", "A B?"}, {"=1", "A1 B2"},
        {"-A +C on", "B C?"}, {"=2", "B2 C1"}, {"+A on", "B C A?"}, {"=2", "B2 C1 A2"},
        {"off +D -D restart on", "B C A?"}, {"=2", "B2 C1 A2"}, {"restart on", "B2 C1 A2"}});
}

TEST_F(Places, GoToASpareForTheOnlyProjector)
{
    play({{"+A on", "A1"}, {"-A +B on", "B1"}, {"restart on", "B1"}, {"-B +A on", "A1"}, {"+B on", "A B?"}});
}

TEST_F(Places, AreOpenForWhoCameUnseenBesideTheOnlyProjector)
{
    play({{"+A on", "A1"}, {"+B -A", ""}, {"on", "B?"}});
}

TEST_F(Places, AreOpenWheneverOneWithoutANumberHasComeOrGone)
{
    play({{"+A +_ on =1", "A1 _2"}, {"restart on", "A _?"}, {"=1", "A1 _2"}, {"-_ +_ on", "A _?"}, {"=1", "A1 _2"},
        {"-A on", "_?"}, {"=0", "_2"}, {"on", "_2"}, {"restart on", "_?"}, {"=0", "_2"}, {"-_ +_ on", "_?"}});
}

TEST_F(Places, AreKeptByOneWithoutANumberAsLongAsItStays)
{
    play({{"+_ +_ on =1", "_1 _2"}, {"~_", "_1 _2"}, {"-_", "_2"}, {"+_", "_2"}, {"on", "_ _?"}, {"=2", "_2 _1"}});
}

TEST_F(Places, GoToTheOnlyProjectorWithoutANumberUntilThereAreTwo)
{
    play({{"+_ on", "_1"}, {"-_ +_", ""}, {"on", "_1"}, {"sleep", ""}, {"on", "_1"}, {"restart on", "_1"},
        {"+_ -_", ""}, {"on", "_?"}});
}

TEST_F(Places, AreOpenForTwoWithOneNumber)
{
    play({{"+A on", "A1"}, {"+A on", "_ _?"}, {"=1", "A1 A2"}, {"-A on", "A?"}, {"=0", "A2"}, {"-A +A on", "A?"}});
}

TEST_F(Places, AreNotGivenToNobody)
{
    play({{"on", ""}, {"=1", ""}, {"+A on", "A1"}, {"-A on =0", ""}, {"+A on", "A1"}});
}

TEST_F(Places, ChangeWhenTheUserWantsIt)
{
    play({{"+A +B on =1", "A1 B2"}, {"swap restart on", "A2 B1"}, {"+C on", "A B C?"}, {"=2", "A2 B1 C2"},
        {"swap on", "A2 B2 C1"}, {"swap on", "A1 B2 C2"}, {"-B -C swap on", "A2"}, {"swap on", "A1"}});
}

TEST_F(Places, StayOpenWhenSomebodyComesDuringTheQuestion)
{
    play({{"+A +B on =1", "A1 B2"}, {"-A on", "B?"}, {"+C =1", "B?"}, {"off swap restart on", "B C?"}});
}

TEST_F(Places, AreTakenAgainByWhoWasAwayForAMoment)
{
    play({{"+A +B on =1", "A1 B2"}, {"-A", "B2"}, {"+A", "B2 A1"}, {"-A -B +B +A", "B2 A1"}, {"-A late +A", "B2"}});
}

TEST_F(Places, WaitForTheUserOnceSomebodyElseHasComeMeanwhile)
{
    play({{"+A on", "A1"}, {"-A +B +A", ""}, {"on", "B A?"}, {"=1", "B1 A2"}, {"-A +C +A", "B1"}});
}

TEST_F(Places, AreTakenAgainWhenEverybodyWentAndCameWithinOneLook)
{
    play({{"+A on", "A1"}, {"nap", "A1"}, {"!A", "A1"}, {"on", "A1"}});
}

TEST_F(Places, AreNotGivenToATwinThatStoodBesideUnseen)
{
    play({{"+A on", "A1"}, {"+A -A", ""}, {"on", "A?"}});
}

TEST_F(Places, AreAskedAboutBeforeTheFirstLightOfSeveral)
{
    play({{"+A +B on", "A B?"}, {"=2", "A2 B1"}, {"restart on", "A2 B1"}});
}

TEST_F(Places, AreOpenWhenTheUserChangedThemBeforeTheProgramSawWhoWasThere)
{
    play({{"+A +B +C on =1", "A1 B2 C2"}, {"off", ""}});
    m_pause = 100ms;
    play({{"-B swap +B on", "A C B?"}, {"=1 late", "A1 C2 B2"}, {"-A late on", "C B?"}, {"+A =1", "C B A?"}});
}

TEST_F(Places, AreOpenAfterTheSettingsWereDamaged)
{
    const auto story = [this] {
        play({{"+A on", "A1"}});
        zqDiskWatch::instance()->reportDamaged("config.ini");
        play({{"restart on", "A1"}, {"+B on =1", "A1 B2"}, {"restart on", "A B?"}, {"=1", "A1 B2"}});
        _exit(HasFailure());
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(story(), testing::ExitedWithCode(0), "");
}

TEST_F(Places, RestUntilThePageIsLeftThatShowsTheZonesOfAnother)
{
    play({{"+A +B on =1 zones", "A1"}, {"-A", ""}, {"+A", "A1"}, {"-A late", ""}, {"back +A", "B2"}, {"zones", ""},
        {"on", "A1"}});
}

TEST_F(Places, RestBesideLaser1WhereOneBeamIsAimed)
{
    play({{"+A +B on =1 burn on", "A1"}, {"-A", ""}, {"+A", "A1"}, {"zones back", "A1"}, {"swap on", "B1"},
        {"swap -A late on", "B?"}, {"=0", "B2"}, {"+A show on", "B A?"}, {"=2", "B2 A1"}, {"+C burn on", "B A C?"},
        {"=0", "B2"}, {"show on", "B2 A2 C2"}});
}

TEST_F(Places, GoOffOnceTheOnlyBeamHasGoneForGood)
{
    play({{"+A +B on =1 burn on -A", ""}});
    EXPECT_TRUE(m_hardware->usb()->isOn());
    act("late");
    EXPECT_FALSE(m_hardware->usb()->isOn()) << "nobody shines, nor will anybody";
}

TEST_F(Places, BringNoLightAlongThatWasMeantForAnother)
{
    play({{"+A +B on =1", "A1 B2"}});
    // The window was busy, and all clicks waited.
    m_hardware->setConnectedDevicesActive(false);
    m_hardware->usb()->swapPlaces();
    m_hardware->setConnectedDevicesActive(true);
    const quarrix::SimulatedDevice& device = *m_projectors[1].device;
    const size_t before = device.received().size();
    run(*m_worker, 1ms);
    EXPECT_TRUE(device.shown().isDark());
    run(*m_worker, 100ms);
    const auto samples = device.received();
    EXPECT_TRUE(std::none_of(samples.begin() + long(before), samples.end(), isFull));
    EXPECT_EQ(light(), "A2 B1");
}

TEST_F(Places, AreAskedAboutWithWhoeverCannotBeSetUpYet)
{
    play({{"+A +A +B on =1", "A1 A2 B2"}, {"off -A late (A on", "_ B _?"}, {"=3", "A2 B2"}, {"swap on", "_ B _?"},
        {"=3", "A2 B2"}, {")A", "A2 B2"}, {"on", "_ B _?"}});
}

TEST_F(Places, GoToNoSpareWhileAnotherOneCannotBeSetUpYet)
{
    play({{"+A on", "A1"}, {"off -A (A +B on", "_ _?"}, {")A =1", "_ _?"}, {"on", "A B?"}});
}

TEST_F(Places, AreNotTakenAgainBesideSomebodyWhoMayStandThere)
{
    play({{"+A on", "A1"}, {"-A (B +A", ""}, {"-B on", "A?"}, {"=1", "A1"}, {"(A -A )A", ""}, {"on", "A?"}});
}

TEST_F(Places, AreNotTakenAgainByANumberThatTwoHaveHad)
{
    play({{"+A +B on =1", "A1 B2"}, {"+A ~B", "A1 B2"}, {"-A -A +A", "B2"}});
}

TEST_F(Places, AreTakenAgainByWhoCannotBeSetUpAtOnce)
{
    play({{"+A +B on =1", "A1 B2"}, {"-B (B", "A1"}, {")B", "A1 B2"}, {"-A -B (B +A", "A1"}, {")B", "B2 A1"},
        {"-B (B -B +B", "A1 B2"}, {"on", "A1 B2"}});
}

TEST_F(Places, AreTakenAgainBesideSomebodyWhoNeverAnswers)
{
    play({{"+A on", "A1"}, {"(B -A", ""}, {"+A", "A1"}, {"restart on", "_ A?"}});
}

TEST_F(Places, AreTakenAgainWhileAnotherOneMissesACall)
{
    play({{"+A +B on =1", "A1 B2"}, {"-A", "B2"}});
    m_pause = 0ms;
    act("+A");
    m_pause = 3s;
    play({{"~B", "B2 A1"}});
}

namespace {

/// Anything may happen, as long as people put a projector back where it last shone, or into the first spot that is
/// free, and answer truthfully. The limits of Laser 1 protect those before spot 0.
class PlacesByChance : public Places
{
protected:
    static constexpr int Away = -1;
    static constexpr unsigned Evenings = 24;
    static constexpr int DeedsPerEvening = 30;

    struct Stand
    {
        int spot = Away;
        int lastSpot = Away; ///< before it was pulled out
        int litSpot = Away;
        bool mayShine = false; ///< it was here when the laser was switched on
    };

    bool isFree(int spot) const
    {
        return spot != Away && std::none_of(m_stands.begin(), m_stands.end(), [=](const auto& other) {
            return other.second.spot == spot;
        });
    }

    void plugIn(const QString& name)
    {
        Stand& stand = m_stands[name];
        int spot = isFree(stand.litSpot) ? stand.litSpot : 0;
        while (!isFree(spot))
            spot++;
        stand.spot = spot;
        stand.mayShine &= spot == stand.lastSpot;
        act("+" + name);
    }

    void pullOut(const QString& name)
    {
        m_stands[name].lastSpot = std::exchange(m_stands[name].spot, Away);
        act("-" + name);
    }

    void switchOn()
    {
        for (auto& [name, stand] : m_stands)
            stand.mayShine = stand.spot != Away;
        act("on");
        if (!m_asked.isEmpty()) {
            const auto first = std::find_if(m_projectors.begin(), m_projectors.end(),
                [this](const Projector& projector) { return m_stands[projector.serialNumber].spot == 0; });
            const int number = first == m_projectors.end() ? 0 : int(first - m_projectors.begin()) + 1;
            act("=" + QString::number(number));
            EXPECT_TRUE(m_asked.isEmpty());
        }
    }

    /// Nobody's, when there is no projector.
    std::shared_ptr<zqUsbHardware> findFirst() const
    {
        for (const auto& controller : m_hardware->usb()->controllers())
            if (controller->place == zqPlaces::First)
                return controller;
        return nullptr;
    }

    /// The limits of Laser 1 go where the user wants them, unless the program has to ask him.
    void swap()
    {
        act("swap");
        wait(1100ms);
        QCoreApplication::sendPostedEvents();
        if (m_hardware->usb()->controllers().empty() || appSettings()->value("hardware/isDoubtful").toBool())
            return;
        const auto first = findFirst();
        int spot = first ? m_stands[first->id()].spot : 1;
        while (!first && !isFree(spot))
            spot++;
        for (auto& [name, stand] : m_stands) {
            for (int* place : {&stand.spot, &stand.lastSpot, &stand.litSpot})
                *place = *place == 0 ? spot : *place == spot ? 0 : *place;
            if (stand.spot != Away)
                stand.litSpot = stand.spot; // he has seen to it
        }
    }

    void turnZonesPage()
    {
        m_isZonesPageOpen = !m_isZonesPageOpen;
        act(m_isZonesPageOpen ? "zones" : "back");
    }

    /// A new user, who has set limits for Laser 1 before anybody shone.
    void begin(unsigned seed)
    {
        m_random.seed(seed);
        m_deeds.clear();
        setOn(false);
        m_projectors.clear();
        m_stands.clear();
        quarrix::simulation::pullOutAll();
        QCoreApplication::sendPostedEvents();
        appSettings()->remove("hardware");
        startProgram();
        m_isZonesPageOpen = false;
    }

    void doAnything()
    {
        const QString name = QStringList{"A", "B", "C"}[int(m_random() % 3)];
        const bool isHere = m_stands[name].spot != Away;
        const int deed = int(m_random() % 21);
        m_pause = std::chrono::milliseconds(400 + m_random() % 1600);
        if (deed < 8) {
            isHere ? pullOut(name) : plugIn(name);
        } else if (deed < 13) {
            switchOn();
        } else if (deed == 13) {
            turnZonesPage();
        } else if (deed == 14) {
            act("nap");
        } else {
            for (auto& [other, stand] : m_stands)
                stand.mayShine &= deed == 15 && stand.spot != Away;
            m_isZonesPageOpen &= deed != 18;
            if (deed < 19)
                act(deed == 15 ? "late" : deed == 16 ? "off" : deed == 17 ? "sleep" : "restart");
            else
                swap();
        }
    }

    void expectNobodyShinesWhereHeMustNot()
    {
        for (const auto& controller : m_hardware->usb()->controllers()) {
            Stand& stand = m_stands[controller->id()];
            if (m_hardware->usb()->isLit(*controller))
                stand.litSpot = stand.spot; // be it that it rests
            if (!controller->isActive() || !m_worker->isActiveTransfer())
                continue;
            EXPECT_TRUE(stand.mayShine) << "after " << deeds();
            EXPECT_TRUE(!m_isZonesPageOpen || controller->place == zqPlaces::First) << "after " << deeds();
            EXPECT_EQ(controller->place, stand.spot == 0 ? zqPlaces::First : zqPlaces::Second) << "after " << deeds();
        }
    }

    std::map<QString, Stand> m_stands;
    bool m_isZonesPageOpen = false; ///< and all others than Laser 1 rest
    std::minstd_rand m_random;
};

} // namespace

TEST_F(PlacesByChance, KeepPeopleSafe)
{
    for (unsigned seed = 1; seed <= Evenings && !HasFailure(); seed++) {
        begin(seed);
        for (int i = 0; i < DeedsPerEvening && !HasFailure(); i++) {
            doAnything();
            expectNobodyShinesWhereHeMustNot();
        }
    }
}
