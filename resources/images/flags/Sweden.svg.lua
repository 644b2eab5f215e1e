return require "flag" {ratio = 5 / 8, {"cross", azure, yellow}}
