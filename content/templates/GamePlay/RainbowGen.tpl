# Each hit adds a ring of colour; with five it becomes a colour bomb.
RainbowGen layer=8
  + TemplateSprites sprites=RainbowGen_0,RainbowGen_1,RainbowGen_2,RainbowGen_3,RainbowGen_4,RainbowGen_5
  1 at=0,0,-0.01
    + SpriteView sprite=RainbowGen_0
  2
    + SpriteView sprite=RainbowGen_1 color=#ffffff00
  glow inactive at=0,0,-0.02
    + ParticleView effect=sparkel
  rainbow_gen_blast inactive at=0,0,-0.1
    + ParticleView effect=rainbow_gen_blast
