#pragma once

#include <QPointer>
#include <QString>
#include <QStringList>

#include <functional>
#include <optional>

class QQuickWindow;

/// Asks the user, and tells them what happened: in pop-ups of the main window, and while none is to be seen in boxes of
/// their own. All questions of the program go through the one instance, so that tests can answer in the user's place.
/// A question that waits for its answer isn't asked again under the same title: that counts as cancelled. Main thread.
class zqDialogs
{
public:
    /// While it lives, a pop-up says what the program is busy with. It takes the user's keys and clicks, as every
    /// pop-up does: all but those that make the laser dark.
    class Busy
    {
    public:
        Busy(const QString& title, const QString& text);
        ~Busy();
        Q_DISABLE_COPY_MOVE(Busy)

        /// How much is done, 0 to 1, of work that the user may end.
        void showProgress(const QString& text, double progress);
        bool isCancelled() const;

    private:
        QPointer<QObject> m_popup;
    };
    /// Does slow work on another thread and returns when it is done. The window goes on meanwhile: only behind a
    /// `Busy`. False when the program ends meanwhile, which waits for the work: `stop` tells it to end early.
    static bool doAside(
        const std::function<void()>& work, const std::function<void()>& stop = [] {});

    static zqDialogs* instance();
    /// Puts another answerer in place and returns the previous one; null brings the real dialogs back. Not owned.
    static zqDialogs* replace(zqDialogs* dialogs);
    /// The main window. Its `openDialog(content)` opens a pop-up that has an `answer` once it is closed.
    static void setWindow(QQuickWindow* window);

    virtual ~zqDialogs() = default;

    /// A yes-or-no question. The Enter key answers "No": it may have been meant for something else.
    [[nodiscard]] virtual bool confirm(const QString& title, const QString& question);
    /// Messages do not wait for the user. The same one isn't shown twice at a time.
    virtual void inform(const QString& title, const QString& text);
    virtual void warn(const QString& title, const QString& text);

    /// A line of text, nothing when the user cancels.
    [[nodiscard]] virtual std::optional<QString> askText(
        const QString& title, const QString& label, const QString& initial);

    /// File dialogs start in the home folder, that for a folder in the documents. An empty answer means cancelled. The
    /// filter is written as in "Pictures (*.svg *.png)".
    virtual QStringList openFiles(const QString& title, const QString& filter);
    virtual QString openFile(const QString& title, const QString& filter);
    virtual QString openFolder(const QString& title);
    virtual QString saveFile(const QString& title, const QString& filter);

protected:
    zqDialogs() = default;
};
