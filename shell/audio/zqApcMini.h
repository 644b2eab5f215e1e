#pragma once

#include <QObject>

#include <chrono>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <set>

class QThread;
class zqMidiOutput;

/// Lights the pads of a pad controller: takes changes at any pace and sends them one by one, as fast as the device can
/// follow. Remembers which pads are lit, so that none stays on behind it.
class zqApcMini : public QObject
{
    Q_OBJECT
public:
    /// What the device understands as velocity of a note.
    enum KeyColor : uint8_t
    {
        Off = 0,
        Green = 1,
        GreenBlinking = 2,
        Red = 3,
        RedBlinking = 4,
        Yellow = 5,
        YellowBlinking = 6
    };
    static constexpr std::chrono::milliseconds SendInterval{4};

    /// The output is not owned.
    explicit zqApcMini(zqMidiOutput* output, QObject* parent = nullptr);
    ~zqApcMini() override;

    /// Whether an output device is open.
    bool isActive() const;

public slots:
    /// Pads are numbered by their notes. A newer colour replaces one that still waits.
    void setKeyColor(uint8_t key, zqApcMini::KeyColor keyColor);
    /// Switches all lit pads off at once and forgets the colours that wait.
    void stop();

private:
    struct Change
    {
        uint8_t key;
        KeyColor color;
    };

    void run();
    void send(Change change);
    void finish();

    zqMidiOutput* m_output;
    std::unique_ptr<QThread> m_thread; ///< runs from the first colour on

    std::mutex m_mutex; ///< guards the members below, also while a message is sent
    std::condition_variable m_wake;
    std::deque<Change> m_queue; ///< one entry a pad at most
    std::set<uint8_t> m_litKeys;
    bool m_isFinished = false;
};
