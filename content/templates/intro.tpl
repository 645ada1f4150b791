# Opens over the won introductory level: a flash, then a portal into which the stars fly.
intro center layer=9 pos=0,90,-200 scale=100
  flash inactive at=0,0,-3
    + ParticleView effect="star burst"
  inside inactive
    rays at=0,0,0.2
      + SpriteView sprite=window-rays size=9,9 color=#b98cffc0
      + PreparedTween kind=Turn amount=-360 time=9 loops=-1 ease=Linear autoPlay wholeTurn
    glow
      + SpriteView sprite=fx_glow size=5,5 color=#fff3b0
      + PreparedTween kind=Scale to=1.15,1.15,1 time=0.6 loops=-1 loopKind=PingPong autoPlay ease=InOutSine
    rings at=0,0,-0.1
      + ParticleView effect="portal rings"
    sparks at=0,0,-0.2
      + ParticleView effect="star shine"
