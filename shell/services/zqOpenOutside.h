#pragma once

class QUrl;

/// Shows a web page, a folder or a new mail in the user's program for it. Where there is none, the window tells the
/// address.
void openOutside(const QUrl& address);
