# A ball with two shells. Matches beside it chip them off one by one, and the third breaks the ball, as any blast does.
PowerBreak layer=8
  layer0
    + BoardSprite sprite=layer0
  layer1 inactive
    + BoardSprite sprite=layer1
  layer2 inactive
    + BoardSprite sprite=layer2
  power_break_single inactive at=0,0,-0.1
    + ParticleView effect=power_break_single
  power_break_plate inactive at=0,0,-0.1
    + ParticleView effect=power_break
  power_break_new inactive at=0,0,-0.1
    + ParticleView effect=power_break
