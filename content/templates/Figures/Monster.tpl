# A jelly monster in one of the seven colours.
with n=1
Monster
  + StateAnimator animations=monster
  repeat i=-1,1
    foot{i} at={i*0.111},-0.3
      + SpriteView sprite=monster-foot{n}
    horn{i} at={i*0.111},0.221 scale={-i},1
      + SpriteView sprite=monster-horn{n}
  body at=0,-0.047
    + SpriteView sprite=monster-body{n}
    use Figures/Eyes name=eyes at=0,0.13 gap=0.09 size=0.95
    mouth at=0,0.015 scale=0.85
      + SpriteView sprite=mouth-tooth
