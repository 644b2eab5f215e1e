#include "zqDialogs.h"

#include <QDir>
#include <QEventLoop>
#include <QFileDialog>
#include <QFileInfo>
#include <QGuiApplication>
#include <QHash>
#include <QInputDialog>
#include <QMessageBox>
#include <QPointer>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QSet>
#include <QStandardPaths>

#include <future>

static zqDialogs* s_replacement = nullptr;
static QPointer<QQuickWindow> s_window;

namespace {
class RealDialogs : public zqDialogs
{
};

/// Waits for its answer while it lives. Pads go on working meanwhile, and one that is pressed twice must not ask twice.
class Question
{
public:
    explicit Question(const QString& title)
        : m_title(title)
        , m_isNew(!s_waiting.contains(title))
    {
        s_waiting.insert(title);
    }
    ~Question()
    {
        if (m_isNew)
            s_waiting.remove(m_title);
    }
    Q_DISABLE_COPY_MOVE(Question)

    bool isNew() const { return m_isNew; }

private:
    static inline QSet<QString> s_waiting;

    const QString m_title;
    const bool m_isNew;
};
} // namespace

zqDialogs* zqDialogs::instance()
{
    static RealDialogs dialogs;
    return s_replacement ? s_replacement : &dialogs;
}

zqDialogs* zqDialogs::replace(zqDialogs* dialogs)
{
    return std::exchange(s_replacement, dialogs);
}

void zqDialogs::setWindow(QQuickWindow* window)
{
    s_window = window;
}

/// A pop-up in the main window; null while the window is not to be seen.
static QObject* openInWindow(const QVariantMap& content)
{
    if (!s_window || !s_window->isVisible())
        return nullptr;
    // The click that led here is still on its way: its button must not catch the clicks on the pop-up.
    if (QQuickItem* grabber = s_window->mouseGrabberItem())
        grabber->ungrabMouse();
    QVariant popup;
    QMetaObject::invokeMethod(
        s_window, "openDialog", Q_RETURN_ARG(QVariant, popup), Q_ARG(QVariant, QVariant(content)));
    auto* object = popup.value<QObject*>();
    if (object)
        QQmlEngine::setObjectOwnership(object, QQmlEngine::CppOwnership);
    return object;
}

/// One whose answer nobody reads: it is gone once it is closed.
static QObject* openNotice(const QVariantMap& content)
{
    QObject* popup = openInWindow(content);
    if (popup)
        QObject::connect(popup, SIGNAL(closed()), popup, SLOT(deleteLater()));
    return popup;
}

zqDialogs::Busy::Busy(const QString& title, const QString& text)
    : m_popup(openNotice({{"title", title}, {"text", text}, {"isBusy", true}}))
{
}

zqDialogs::Busy::~Busy()
{
    if (m_popup)
        QMetaObject::invokeMethod(m_popup, "close");
}

void zqDialogs::Busy::showProgress(const QString& text, double progress)
{
    if (!m_popup)
        return;
    m_popup->setProperty("text", text);
    m_popup->setProperty("progress", progress);
}

bool zqDialogs::Busy::isCancelled() const
{
    return m_popup && m_popup->property("isCancelled").toBool();
}

bool zqDialogs::doAside(const std::function<void()>& work, const std::function<void()>& stop)
{
    static constexpr int Done = 1;
    QEventLoop loop;
    const auto done = std::async(std::launch::async, [&] {
        work();
        QMetaObject::invokeMethod(
            &loop, [&loop] { loop.exit(Done); }, Qt::QueuedConnection);
    });
    const bool isDone = loop.exec() == Done;
    if (!isDone)
        stop();
    done.wait();
    return isDone;
}

/// Waits until the pop-up is closed. Without an answer when the user declined, or the program ended meanwhile.
static QVariant waitForAnswer(QObject* popup)
{
    const QPointer<QObject> guard(popup);
    QEventLoop loop;
    QObject::connect(popup, SIGNAL(closed()), &loop, SLOT(quit()));
    QObject::connect(popup, &QObject::destroyed, &loop, &QEventLoop::quit);
    loop.exec();
    if (!guard)
        return {};
    popup->deleteLater();
    return popup->property("answer");
}

/// The main window is no widget and may be set to stay on top: without this it would hide its own questions.
static void keepAboveWindow(QDialog& dialog)
{
    dialog.winId();
    dialog.windowHandle()->setTransientParent(QGuiApplication::focusWindow());
}

bool zqDialogs::confirm(const QString& title, const QString& question)
{
    const Question asked(title);
    if (!asked.isNew())
        return false;
    if (QObject* popup = openInWindow({{"title", title}, {"text", question}, {"isQuestion", true}}))
        return waitForAnswer(popup).toBool();
    QMessageBox box(QMessageBox::Question, title, question, QMessageBox::Yes | QMessageBox::No);
    box.setDefaultButton(QMessageBox::No);
    keepAboveWindow(box);
    return box.exec() == QMessageBox::Yes;
}

static void showMessage(QMessageBox::Icon icon, const QString& title, const QString& text)
{
    // One that nobody has closed yet needs no second one above it.
    static QHash<QString, QPointer<QObject>> shown;
    const QString message = title + text;
    if (!shown.value(message))
        shown[message] = openNotice({{"title", title}, {"text", text}});
    if (shown.value(message))
        return;
    auto* box = new QMessageBox(icon, title, text, QMessageBox::Ok);
    box->setAttribute(Qt::WA_DeleteOnClose);
    keepAboveWindow(*box);
    box->open();
}

void zqDialogs::inform(const QString& title, const QString& text)
{
    showMessage(QMessageBox::Information, title, text);
}

void zqDialogs::warn(const QString& title, const QString& text)
{
    showMessage(QMessageBox::Warning, title, text);
}

std::optional<QString> zqDialogs::askText(const QString& title, const QString& label, const QString& initial)
{
    const Question asked(title);
    if (!asked.isNew())
        return std::nullopt;
    if (QObject* popup
        = openInWindow({{"title", title}, {"text", label}, {"initialText", initial}, {"hasField", true}})) {
        const QVariant answer = waitForAnswer(popup);
        return answer.isValid() ? std::optional<QString>(answer.toString()) : std::nullopt;
    }
    QInputDialog dialog;
    dialog.setWindowTitle(title);
    dialog.setLabelText(label);
    dialog.setTextValue(initial);
    keepAboveWindow(dialog);
    return dialog.exec() == QDialog::Accepted ? std::optional<QString>(dialog.textValue()) : std::nullopt;
}

static QStringList chooseFiles(const QString& title, const QString& filter, QFileDialog::FileMode mode)
{
    const Question asked(title);
    if (!asked.isNew())
        return {};
    const QString documents = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    const bool isInDocuments = mode == QFileDialog::Directory && QFileInfo::exists(documents);
    QFileDialog dialog(nullptr, title, isInDocuments ? documents : QDir::homePath(), filter);
    dialog.setFileMode(mode);
    if (mode == QFileDialog::AnyFile) {
        dialog.setAcceptMode(QFileDialog::AcceptSave);
        // Nothing that is saved replaces a file: the dialog must not offer it.
        dialog.setOption(QFileDialog::DontConfirmOverwrite);
    } else {
        dialog.setOption(QFileDialog::ReadOnly); // its Delete key takes whole folders
    }
    if (mode == QFileDialog::Directory)
        dialog.setOption(QFileDialog::ShowDirsOnly);
    keepAboveWindow(dialog);
    // A modal dialog would take the click that makes the laser dark. A pop-up leaves it that one.
    const zqDialogs::Busy shade(title, QCoreApplication::translate("zqDialogs", "Choose in the file dialog."));
    QEventLoop loop;
    QObject::connect(&dialog, &QDialog::finished, &loop, &QEventLoop::quit);
    dialog.show();
    loop.exec();
    return dialog.result() == QDialog::Accepted ? dialog.selectedFiles() : QStringList();
}

QStringList zqDialogs::openFiles(const QString& title, const QString& filter)
{
    return chooseFiles(title, filter, QFileDialog::ExistingFiles);
}

QString zqDialogs::openFile(const QString& title, const QString& filter)
{
    return chooseFiles(title, filter, QFileDialog::ExistingFile).value(0);
}

QString zqDialogs::openFolder(const QString& title)
{
    return chooseFiles(title, {}, QFileDialog::Directory).value(0);
}

QString zqDialogs::saveFile(const QString& title, const QString& filter)
{
    return chooseFiles(title, filter, QFileDialog::AnyFile).value(0);
}
