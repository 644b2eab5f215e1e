return require "flag" {ratio = 11 / 18, {"cross", white, blue}}
