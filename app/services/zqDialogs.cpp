#include "zqDialogs.h"

#include <QDir>
#include <QFileDialog>
#include <QGuiApplication>
#include <QInputDialog>
#include <QMessageBox>
#include <QWindow>

static zqDialogs* s_replacement = nullptr;

namespace {
class RealDialogs : public zqDialogs
{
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

/// The main window is no widget and may be set to stay on top: without this it would hide its own questions.
static void keepAboveWindow(QDialog& dialog)
{
    dialog.winId();
    dialog.windowHandle()->setTransientParent(QGuiApplication::focusWindow());
}

bool zqDialogs::confirm(const QString& title, const QString& question, bool isYesDefault)
{
    QMessageBox box(QMessageBox::Question, title, question, QMessageBox::Yes | QMessageBox::No);
    box.setDefaultButton(isYesDefault ? QMessageBox::Yes : QMessageBox::No);
    keepAboveWindow(box);
    return box.exec() == QMessageBox::Yes;
}

static void showMessage(QMessageBox::Icon icon, const QString& title, const QString& text)
{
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
    QInputDialog dialog;
    dialog.setWindowTitle(title);
    dialog.setLabelText(label);
    dialog.setTextValue(initial);
    keepAboveWindow(dialog);
    return dialog.exec() == QDialog::Accepted ? std::optional<QString>(dialog.textValue()) : std::nullopt;
}

static QStringList chooseFiles(const QString& title, const QString& filter, QFileDialog::FileMode mode)
{
    QFileDialog dialog(nullptr, title, QDir::homePath(), filter);
    dialog.setFileMode(mode);
    if (mode == QFileDialog::AnyFile)
        dialog.setAcceptMode(QFileDialog::AcceptSave);
    if (mode == QFileDialog::Directory)
        dialog.setOption(QFileDialog::ShowDirsOnly);
    keepAboveWindow(dialog);
    return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles() : QStringList();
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
