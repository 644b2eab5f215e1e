return require "flag" {{"columns", green, red, yellow}, {"star", yellow, 0.5, 0.5, 0.17}}
