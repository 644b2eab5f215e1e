return require "flag" {ratio = 1 / 2, {"rows", cyan, yellow, cyan}, {"wedge", black, 0.42}}
