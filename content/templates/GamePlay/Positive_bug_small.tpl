# A freed good bug flies away.
Positive_bug_small layer=9
  wings
    + FrameAnimation animations=monsterWings clip=Beat autoPlay
    left at=-0.221,-0.063
      + SpriteView sprite=angel-wing
    right at=0.221,-0.063
      + SpriteView sprite=angel-wing flipX
  body at=0,-0.047
    + SpriteView sprite=angel-body
    use Figures/Eyes name=eyes at=0,0.055 gap=0.09 size=0.85
    mouth at=0,-0.1
      + SpriteView sprite=mouth-laugh
  halo at=0,0.32
    + SpriteView sprite=angel-halo
  stars at=0,0,0.01
    + ParticleView effect=bee_trail_star
