return require "flag" {ratio = 1 / 2, {"columns", green, white, green}}
