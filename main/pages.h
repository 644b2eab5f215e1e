#pragma once

#include "zqAppManager.h"

/// Every page of Ravelin.
zqPageTable ravelinPages();
