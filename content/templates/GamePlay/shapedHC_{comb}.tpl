# A honeycomb over several cells, hung on its main one. The code gives it its colour and number.
shapedHC_{comb} layer=8
  shape at={comb.x},{comb.y}
    + BoardSprite sprite=pattern1_{comb}
  badge at=0,0,-0.01
    + BoardSprite sprite=badge
    # Each sweet that lands shows it for a moment.
    shaped_honey_badge_blink inactive at=0,0,-0.005
      + HideAfterDelay
      + ParticleView effect=honey_badge_blink
    main inactive at=0,0.01,-0.01
      + TextView text=5 fontSize=0.3 outlineWidth=0.16 outlineColor=#5a2c00
