# The good bug sleeps until its next move is a flight. A plaster and a red glow tell that it was hurt.
GoodBug
  + StateAnimator animations=goodBug
  bug_glow_red inactive
    + SpriteView sprite=fx_glow color=#ff4a4a size=1.25,1.25
    plaster at=-0.13,0.17,-0.001
      + SpriteView sprite=plaster
  left at=-0.221,-0.063
    + SpriteView sprite=angel-wing
  right at=0.221,-0.063
    + SpriteView sprite=angel-wing flipX
  body at=0,-0.047
    + SpriteView sprite=angel-body
    use Figures/Eyes name=eyes at=0,0.055 gap=0.09 size=0.85
    lids at=0,0.04
      left at=-0.09,0
        + SpriteView
      right at=0.09,0
        + SpriteView
    mouth at=0,-0.09
      + SpriteView sprite=mouth-smile
  halo at=0,0.32
    + SpriteView sprite=angel-halo
  zzz at=0.25,0.22
    + SpriteView
