# Stands in a hole of the board.
MaskingForSpace layer=8
