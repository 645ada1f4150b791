# Flies up the board.
jelly_monster_fly_{c} layer=8
  use Figures/MonsterWings name=wings
  use Figures/Monster name=body-blue n={c}
