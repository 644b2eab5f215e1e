import ZqAppPlatformModule 1.0

ZqMainWindow { }
