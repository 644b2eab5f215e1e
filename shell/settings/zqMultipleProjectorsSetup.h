#pragma once

#include "zqObjectListModel.h"
#include "zqProjectorSetup.h"

/// The calibrations of the first projector and of all others, which share one.
class zqMultipleProjectorsSetup : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(zqObjectListModelBase* projectors READ projectors CONSTANT)
    /// The projector whose settings are on show.
    ZQ_PROPERTY(int, currentIndex, 0)
public:
    static void registerMetaTypes();
    explicit zqMultipleProjectorsSetup(QObject* parent);

    zqObjectListModel<zqProjectorSetup>* projectors() const { return m_projectors; }

public slots:
    void restore(bool isReset = false);

private:
    zqObjectListModel<zqProjectorSetup>* m_projectors;
};
