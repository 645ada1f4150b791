Spider
  repeat i=1..3
    left{i} at=-0.12,{0.1-i*0.08} angle={i*28-62}
      + SpriteView sprite=spider-leg flipX
    right{i} at=0.12,{0.1-i*0.08} angle={62-i*28}
      + SpriteView sprite=spider-leg
  body at=0,-0.032
    + SpriteView sprite=spider-body
    use Figures/Eyes name=eyes at=0,0.06 gap=0.1 size=0.95
    mouth at=0,-0.12
      + SpriteView sprite=mouth-fangs
