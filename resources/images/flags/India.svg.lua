return require "flag" {
    {"rows", orange, white, green}, {"disc", blue, 0.5, 0.5, 0.13}, {"star", blue, 0.5, 0.5, 0.1, 8, 0.3}
}
