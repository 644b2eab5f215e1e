#pragma once

#include "WebStage.h"

#include <QSet>

/// The logins of the stage's services, as their users and programs meet them: a consent page with the buttons "yes" and
/// "no", and tokens that are checked at every request.
class StageLogins
{
public:
    /// The one program whose secret is known here, and checked.
    static constexpr char KnownClient[] = "stage-client";
    static constexpr char KnownSecret[] = "stage & secret";

    // OAuth 2
    WebStage::Answer askForCode(const WebStage::Request& request);
    WebStage::Answer giveToken(const WebStage::Request& request);
    bool hasToken(const WebStage::Request& request) const;

    // OAuth 1.0a
    WebStage::Answer giveRequestToken(const WebStage::Request& request);
    WebStage::Answer askForVerifier(const WebStage::Request& request);
    WebStage::Answer giveSigningToken(const WebStage::Request& request);
    bool isSigned(const WebStage::Request& request) const;

    /// The tokens given so far stop working; users who can't renew theirs have to consent again.
    void expire(bool isRenewable);

private:
    QString next(const QString& kind);

    int m_count = 0;
    QMap<QString, QString> m_codes; ///< with their redirect addresses
    QSet<QString> m_tokens;
    QSet<QString> m_refreshTokens;
    QMap<QString, QString> m_secrets; ///< of OAuth 1.0a tokens
    QMap<QString, QString> m_callbacks; ///< of request tokens
    QMap<QString, QString> m_verifiers; ///< of request tokens
};
