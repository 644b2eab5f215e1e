#pragma once

#include "zqAbstractApp.h"
#include "zqOutputHold.h"

#include <QUrl>

class zqVisGroup;

/// The page that brings the user's own drawings, shows and pictures into the program. The laser is dark meanwhile,
/// but for a picture whose detail the user is settling.
class zqImportApp : public zqAbstractApp
{
    Q_OBJECT
    Q_PROPERTY(zqVisGroup* visGroup READ visGroup CONSTANT)
public:
    explicit zqImportApp(QObject* parent);

    /// Everything imported so far.
    zqVisGroup* visGroup() const { return m_visGroup; }

    void startApp() override;
    void stopApp() override;

public slots:
    /// Shows the folder of the imported files on the desktop.
    void openImportFolder() const;
    /// Shows the web page of those who draw logos for lasers.
    void openLogoDesign() const;
    /// Asks for a folder; an empty address when the user cancels.
    QUrl chooseFolder() const;

private:
    zqVisGroup* m_visGroup;
    zqOutputHold m_hold{zqOutputHold::SoundInput};
};
