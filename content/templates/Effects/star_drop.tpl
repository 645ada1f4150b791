# Stars that drop in over a board.
star_drop layer=9
  + FloatingStars starSound=starApear
  + SoundSource
  repeat n=1..3
    img-star-{n} inactive at={(n-2)*1.67},-0.8,0
      + SpriteView sprite=star size=1.2,1.2
    star{n} inactive at={(n-2)*1.67},-0.4,0.06
      + SpriteView sprite=star size=1.2,1.2
