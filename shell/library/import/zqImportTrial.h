#pragma once

#include <QSemaphore>
#include <QTemporaryDir>

#include <memory>

class zqVisualizer;

/// Finds out whether a file of the user's can be played: a copy proves it in a passing folder, and waits there to be
/// put in its place. Runs on the threads of the previews, several at once; one that nobody holds any more by the time
/// its turn comes is left out.
class zqImportTrial
{
public:
    /// The folder goes into `place`, which has to be there. Main thread.
    static std::shared_ptr<zqImportTrial> start(const QString& source, const QString& place);
    static int threadCount();

    /// The window goes on meanwhile. False when the program ends.
    bool wait();

    /// @name Once it is done
    QString copy() const;
    /// The copy's preview.
    QString picture() const { return copy() + ".png"; }
    bool isCopied() const { return m_isCopied; }
    bool isUseful() const { return m_isUseful; }
    /// Whether it holds more than the laser can draw.
    bool isCut() const;

private:
    zqImportTrial(const QString& source, const QString& place);
    void run();

    const QString m_source;
    const QTemporaryDir m_folder;
    const std::shared_ptr<zqVisualizer> m_visualizer; ///< of the copy
    const std::shared_ptr<QSemaphore> m_done = std::make_shared<QSemaphore>(); ///< the worker's, too
    bool m_isCopied = false;
    bool m_isUseful = false;
};
