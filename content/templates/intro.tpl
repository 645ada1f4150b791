# Plays over the board of the introductory level: a flash, then a portal into which the stars fly.
intro layer=8
  + EffectScale
  + Introduction
  flash inactive at=0,0,-3
    + ParticleView effect="star burst"
  swirlbg inactive at=0,0,0.2
    + SpriteView sprite=window-rays size=9,9 color=#b98cffc0
    + PreparedTween kind=Turn amount=-360 time=9 loops=-1 ease=Linear autoPlay wholeTurn
  "portal inside" inactive
    + SpriteView sprite=fx_glow size=5,5 color=#fff3b0
    + PreparedTween kind=Scale to=1.15,1.15,1 time=0.6 loops=-1 loopKind=PingPong autoPlay ease=InOutSine
  "speed rings" inactive at=0,0,-0.1
    + ParticleView effect="portal rings"
  "speed particles" inactive at=0,0,-0.2
    + ParticleView effect="star shine"
