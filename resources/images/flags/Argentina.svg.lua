return require "flag" {ratio = 5 / 8, {"rows", sky, white, sky}, {"star", yellow, 0.5, 0.5, 0.12, 12, 0.6}}
