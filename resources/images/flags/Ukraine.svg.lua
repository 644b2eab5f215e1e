return require "flag" {{"rows", azure, yellow}}
