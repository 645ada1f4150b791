# A bad bug, and the egg it hatches from. Code shows the one or the other.
Devil layer=8
  egg
    + sp2dSprite sprite=negative-egg
  body
    eggshell inactive
      + sp2dSprite sprite="negative-egg half"
    UpperPart inactive
      + sp2dSprite sprite="negative-egg shell"
  "devil egg break" inactive at=0,0,-0.1
    + ParticleView effect="devil move"
  "negative bug animation" inactive
    had-11
      + sp2dSprite sprite=Devil
    UpperPart_laugh inactive
      + sp2dSprite sprite=Devil
    bulb1 at=-0.1,0.33,-0.01 scale=0.12
      + SpriteView sprite=fx_glow color=#8cff6a
    bulb2 inactive at=-0.1,0.33,-0.01 scale=0.2
      + SpriteView sprite=fx_glow color=#ff3a2a
    sleepHit inactive at=0,0,-0.02
      + sp2dSprite sprite=Devil color=#ffffff00
    awakHit inactive at=0,0,-0.02
      + sp2dSprite sprite=Devil color=#ffffff00
    "negative Zzz" inactive at=0.25,0.3,-0.02
      + TextView text=z fontSize=0.25 outlineWidth=0.14 outlineColor=#3b2415
  negative-demon-move inactive
  negative-demon-fly inactive
