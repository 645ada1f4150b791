# What was in a cage, on its way to its row.
yetiSmall layer=9
  + SpriteView sprite=cookieObjective
  ice_blast_trail at=0,0,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.3 endColor=#ffffff00
