#pragma once

#include "zqFolderWatch.h"
#include "zqVisGroup.h"

/// The drawings that the user made on the drawing page. It follows their folder while the program runs.
class zqDrawingVisGroup : public zqVisGroup
{
    Q_OBJECT
public:
    explicit zqDrawingVisGroup(QObject* parent);

    static QString folder();

protected:
    void initSubmanager() override;

private:
    void refreshDrawings();

    zqFolderWatch m_folderWatch;
};
