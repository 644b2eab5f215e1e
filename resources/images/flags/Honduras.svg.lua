return require "flag" {
    ratio = 1 / 2, {"rows", azure, white, azure}, {"star", azure, 0.5, 0.5, 0.07}, {"star", azure, 0.38, 0.42, 0.07},
    {"star", azure, 0.62, 0.42, 0.07}, {"star", azure, 0.38, 0.58, 0.07}, {"star", azure, 0.62, 0.58, 0.07}
}
