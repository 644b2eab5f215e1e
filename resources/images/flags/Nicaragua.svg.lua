return require "flag" {
    ratio = 3 / 5, {"rows", azure, white, azure}, {"disc", yellow, 0.5, 0.5, 0.13},
    {"star", green, 0.5, 0.52, 0.1, 3, 0.5}
}
