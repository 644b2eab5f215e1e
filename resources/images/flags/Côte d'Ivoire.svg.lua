return require "flag" {{"columns", orange, white, green}}
