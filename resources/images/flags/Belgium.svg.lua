return require "flag" {ratio = 13 / 15, {"columns", black, yellow, red}}
