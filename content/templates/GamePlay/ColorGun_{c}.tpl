# A pot of paint. While its bottle is away only the stand is left.
ColorGun_{c} layer=8
  Hook at=0,-0.2,0.01 scale=0.55
    + BoardSprite sprite=pineAppleDish
  Blue
    + BoardSprite sprite=ColorGun_{c}
