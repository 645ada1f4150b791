# Waits below the board for the stars, with a plate.
delicious-mode-character layer=8
  plate at=0,0.5,0.5
    + SpriteView sprite=plate
  character at=0,-0.25
    repeat i=-1,1
      foot{i} at={i*0.12},-0.31 scale={i},1
        + SpriteView sprite=cookieMan-foot
    head at=0,0.06,-0.01
      + SpriteView sprite=cookieMan
