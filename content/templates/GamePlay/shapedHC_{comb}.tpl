# A honeycomb over several cells, hung on its main one. The code gives it its colour and number.
shapedHC_{comb} layer=8
  shape at={comb.x},{comb.y}
    + sp2dSprite sprite=pattern1_{comb}
  badge at=0,0,-0.01
    + sp2dSprite sprite=badge
    main inactive at=0,0.01,-0.01
      + TextView text=5 fontSize=0.3 outlineWidth=0.16 outlineColor=#5a2c00
