# A doughnut counts for as many sweets of its colour as its number says.
Doughnut_{c} layer=8
  + sp2dSprite sprite=Doughnut_{c}
  count-bg at=0.22,-0.2,-0.01
    txt-count
      + TextView text=1 fontSize=0.34 outlineWidth=0.16 outlineColor={c.deep}
