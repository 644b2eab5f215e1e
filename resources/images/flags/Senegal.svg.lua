return require "flag" {{"columns", green, yellow, red}, {"star", green, 0.5, 0.5, 0.17}}
