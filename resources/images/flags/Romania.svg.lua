return require "flag" {{"columns", blue, yellow, red}}
