# Two eyes: squash them to blink, move the pupils together to look somewhere.
with gap=0.09 size=1
Eyes
  repeat i=-1,1
    white{i} at={gap*i},0 scale={size}
      + SpriteView sprite=eye
  pupils
    left at={-gap},-0.01 scale={size}
      + SpriteView sprite=eye-pupil
    right at={gap},-0.01 scale={size}
      + SpriteView sprite=eye-pupil
