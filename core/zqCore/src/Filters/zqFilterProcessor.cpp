#include "zqFilterProcessor.h"

#include "zqFilter.h"

zqFilterProcessor::zqFilterProcessor(QObject* parent)
    : zqPropertyObject(parent)
{
}

void zqFilterProcessor::processFilter(zqFilter* filter, zqVertex& point)
{
    filter->process(point);
}
