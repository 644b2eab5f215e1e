#pragma once

#include "zqPropertyObject.h"

class zqFilter;
class zqVertex;

/// Stands between the caller of a filter and its `process`, for instance to blend the result.
class zqFilterProcessor : public zqPropertyObject
{
    Q_OBJECT
public:
    explicit zqFilterProcessor(QObject* parent = nullptr);

    virtual void processFilter(zqFilter* filter, zqVertex& point);
};
