return require "flag" {ratio = 18 / 25, {"cross", blue, white, red}}
