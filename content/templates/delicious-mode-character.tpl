# Waits below the board for the stars, with a plate.
delicious-mode-character layer=8
  plate at=0,0.5,0.5
    + SpriteView sprite=plate
  character at=0,-0.25
    + SpriteView sprite=cookieMan
