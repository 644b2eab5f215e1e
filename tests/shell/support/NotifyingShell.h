#pragma once

#include "TestShell.h"
#include "zqNotificationManager.h"

/// For tests of what the program tells its user.
struct NotifyingShell : TestShell
{
    zqNotificationManager* notifications = make<zqNotificationManager>();
};
