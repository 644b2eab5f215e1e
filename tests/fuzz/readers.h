#pragma once

class QByteArray;

/// Each takes any bytes for a file's content and does with it what the program does.
namespace readers {
void ilda(const QByteArray& bytes);
void animation(const QByteArray& bytes);
void cipher(const QByteArray& bytes);
void svg(const QByteArray& bytes);
} // namespace readers
