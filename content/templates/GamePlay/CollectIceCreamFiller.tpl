# An ice cream on its way to its row.
CollectIceCreamFiller layer=9 at=0,0,-7.5
  + BoardSprite sprite=Candy_1_Cherry
  ice_blast_trail at=0,0,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.3 endColor=#ffffff00
