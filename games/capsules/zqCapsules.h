#pragma once

#include "zqAbstractGame.h"

/// "Dr. Rovovod": capsules fall into a bottle of viruses; four of one colour burst.
class zqCapsules : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqCapsules(QObject* parent);
};
