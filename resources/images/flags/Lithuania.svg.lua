return require "flag" {ratio = 3 / 5, {"rows", yellow, green, red}}
