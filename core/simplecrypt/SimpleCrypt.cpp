#include "SimpleCrypt.h"

#include <QCryptographicHash>
#include <QtEndian>

#include <array>

namespace {

constexpr char Version = 3;
constexpr int NonceSize = 8;
constexpr int PrefixSize = 2 + NonceSize;
constexpr int ChecksumSize = 2;
constexpr int HashSize = 20;
constexpr int KnownFlags = SimpleCrypt::Compressed | SimpleCrypt::Checksum | SimpleCrypt::Hash;
/// No content shrinks further than this; a larger stated size is a trap for the memory.
constexpr qint64 MaxCompression = 1032;
constexpr qint64 MaxPlainSize = 512 << 20;

using CipherKey = std::array<quint32, 4>;

CipherKey expandKey(quint64 key)
{
    QByteArray bytes(int(sizeof key), '\0');
    qToBigEndian(key, bytes.data());
    const QByteArray hash = QCryptographicHash::hash(bytes, QCryptographicHash::Sha1);
    CipherKey words;
    for (size_t i = 0; i < words.size(); ++i)
        words[i] = qFromBigEndian<quint32>(hash.constData() + 4 * i);
    return words;
}

/// Each round of a block waits for the one before, so many blocks go side by side: a show loads while the window waits.
constexpr int Lanes = 16;
constexpr int BlockSize = 8;
using KeyStream = std::array<char, Lanes * BlockSize>;

/// The numbers from `counter` on, each enciphered with XTEA.
KeyStream keyStream(quint64 counter, const CipherKey& key)
{
    constexpr int Rounds = 32;
    constexpr quint32 Delta = 0x9E3779B9;
    quint32 a[Lanes], b[Lanes];
    for (int i = 0; i < Lanes; ++i, ++counter) {
        a[i] = quint32(counter >> 32);
        b[i] = quint32(counter);
    }
    quint32 sum = 0;
    for (int round = 0; round < Rounds; ++round) {
        const quint32 first = sum + key[sum & 3];
        sum += Delta;
        const quint32 second = sum + key[(sum >> 11) & 3];
        for (int i = 0; i < Lanes; ++i) {
            a[i] += (((b[i] << 4) ^ (b[i] >> 5)) + b[i]) ^ first;
            b[i] += (((a[i] << 4) ^ (a[i] >> 5)) + a[i]) ^ second;
        }
    }
    KeyStream stream;
    for (int i = 0; i < Lanes; ++i)
        qToBigEndian(quint64(a[i]) << 32 | b[i], stream.data() + i * BlockSize);
    return stream;
}

/// Counter mode: the same call enciphers and deciphers.
void applyCipher(char* bytes, int size, quint64 nonce, quint64 key)
{
    const CipherKey words = expandKey(key);
    for (int i = 0; i < size; i += Lanes * BlockSize) {
        const KeyStream stream = keyStream(nonce + quint64(i / BlockSize), words);
        for (int k = 0; k < int(stream.size()) && i + k < size; ++k)
            bytes[i + k] ^= stream[size_t(k)];
    }
}

QByteArray checksumOf(const QByteArray& bytes)
{
    QByteArray result(ChecksumSize, '\0');
    qToBigEndian(qChecksum(bytes.constData(), uint(bytes.size())), result.data());
    return result;
}

QByteArray hashOf(const QByteArray& bytes)
{
    return QCryptographicHash::hash(bytes, QCryptographicHash::Sha1);
}

bool isPlainSizeCredible(const QByteArray& compressed)
{
    if (compressed.size() < 4)
        return false;
    const qint64 stated = qFromBigEndian<quint32>(compressed.constData());
    return stated <= MaxPlainSize && stated <= compressed.size() * MaxCompression;
}
} // namespace

QByteArray SimpleCrypt::encrypt(const QByteArray& plain, int flags) const
{
    if (!hasKey())
        return {};
    QByteArray body = flags & Compressed ? qCompress(plain, 9) : plain;
    if (flags & Hash)
        body.prepend(hashOf(body));
    if (flags & Checksum)
        body.prepend(checksumOf(body));

    const QByteArray nonce = hashOf(plain).left(NonceSize);
    applyCipher(body.data(), body.size(), qFromBigEndian<quint64>(nonce.constData()), m_key);
    return QByteArray(1, Version) + char(flags & KnownFlags) + nonce + body;
}

QByteArray SimpleCrypt::decrypt(const QByteArray& enciphered, Error* error) const
{
    Error ignored;
    Error& result = error ? *error : ignored;
    result = NoKey;
    if (!hasKey())
        return {};
    result = UnknownVersion;
    if (enciphered.size() < PrefixSize || enciphered[0] != Version || (enciphered[1] & ~KnownFlags))
        return {};

    result = IntegrityFailed;
    const auto flags = uchar(enciphered[1]);
    QByteArray body = enciphered.mid(PrefixSize);
    applyCipher(body.data(), body.size(), qFromBigEndian<quint64>(enciphered.constData() + 2), m_key);
    if (flags & Checksum) {
        const QByteArray stated = body.left(ChecksumSize);
        body.remove(0, ChecksumSize);
        if (stated != checksumOf(body))
            return {};
    }
    if (flags & Hash) {
        const QByteArray stated = body.left(HashSize);
        body.remove(0, HashSize);
        if (stated != hashOf(body))
            return {};
    }
    if (flags & Compressed) {
        if (!isPlainSizeCredible(body))
            return {};
        const bool isEmpty = qFromBigEndian<quint32>(body.constData()) == 0;
        body = qUncompress(body);
        if (body.isEmpty() && !isEmpty)
            return {};
    }
    result = NoError;
    return body;
}
