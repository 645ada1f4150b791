# A freed butterfly on its way to its row.
butterflySmall{c} layer=9
  + BoardSprite sprite=Butterfly{c}
  ice_blast_trail at=0,0,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.3 endColor=#ffffff00
