# Walks down the board.
jelly_monster_{c} layer=8
  use Figures/Monster name=parent n={c}
