return require "flag" {{"columns", green, white, red}}
