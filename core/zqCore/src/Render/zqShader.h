#pragma once

#include <QObject>

/// Something that the renderer calls for each vertex or each rendered point.
class zqShader : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    /// Changes position and colour (0xRRGGBB) in place.
    virtual void ShaderFunc(float* x, float* y, unsigned* color) = 0;
};
