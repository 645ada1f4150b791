# A jelly monster on its way onto the board.
jelly_monster_small{c} layer=9
  jelly_monster-trail-{c}
    + ParticleView effect=jelly_monster-trail-{c}
    trail at=0,0,0.01
      + TrailView sprite=fx_trail life=0.4 startWidth=0.45 color={c.light} endColor={c.mid}00
  use Figures/Monster name=parent n={c}
