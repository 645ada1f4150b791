# A doughnut counts for as many sweets of its colour as its number says.
Doughnut_{c} layer=8
  + BoardSprite sprite=Doughnut_{c}
  count-bg at=0.22,-0.22,-0.01
    txt-count
      + TextView text=1 fontSize=0.3 outlineWidth=0.18 outlineColor=#3b2415
