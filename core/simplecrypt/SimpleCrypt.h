#pragma once

#include <QByteArray>

/// Enciphers content under a 64-bit key: a version byte 3, a flags byte, then the bytes. Compression, a 16-bit
/// checksum and a SHA-1 hash are chosen by the flags. Reading checks all of them.
class SimpleCrypt
{
public:
    enum Flag { Compressed = 1, Checksum = 2, Hash = 4 };
    enum Error { NoError, NoKey, UnknownVersion, IntegrityFailed };

    explicit SimpleCrypt(quint64 key = 0)
        : m_key(key)
    {
    }

    void setKey(quint64 key) { m_key = key; }
    bool hasKey() const { return m_key != 0; }

    QByteArray encrypt(const QByteArray& plain, int flags) const;
    /// Empty with an error set when the key, the checksum or the form is wrong.
    QByteArray decrypt(const QByteArray& enciphered, Error* error = nullptr) const;

private:
    quint64 m_key = 0;
};
