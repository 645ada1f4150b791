# A cloud on its way to its row.
parachuteCollect layer=9
  + SpriteView sprite=parachute
  ice_blast_trail at=0,0,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.3 endColor=#ffffff00
