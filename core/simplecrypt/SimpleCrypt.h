#pragma once

#include <QByteArray>

/// Enciphers content under a 64-bit key. The form: a version byte 3, a flags byte, an 8-byte nonce, then the
/// enciphered checks and content. The flags choose compression, a 16-bit checksum and a SHA-1 hash; reading checks
/// all of them. Equal content gives equal bytes, so that built files stay the same.
class SimpleCrypt
{
public:
    enum Flag
    {
        Compressed = 1,
        Checksum = 2,
        Hash = 4
    };
    enum Error
    {
        NoError,
        NoKey,
        UnknownVersion,
        IntegrityFailed
    };

    explicit SimpleCrypt(quint64 key = 0)
        : m_key(key)
    {
    }

    void setKey(quint64 key) { m_key = key; }
    bool hasKey() const { return m_key != 0; }

    /// Empty without a key.
    QByteArray encrypt(const QByteArray& plain, int flags = Compressed | Hash) const;
    /// Empty with an error set when the key, a check or the form is wrong.
    QByteArray decrypt(const QByteArray& enciphered, Error* error = nullptr) const;

private:
    quint64 m_key = 0;
};
