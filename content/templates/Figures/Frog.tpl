Frog
  spring at=0,-0.32
    + SpriteView sprite=frog-foot
    coil at=0,0.08
      + SpriteView sprite=frog-spring
  head at=0,0.1
    + SpriteView sprite=frog-head
    use Figures/Eyes name=eyes at=0,0.175 gap=0.166 size=0.95
    mouth at=0,-0.11
      + SpriteView sprite=frog-mouth
    tongue at=0,-0.12 scale=1,0.02
      + SpriteView
