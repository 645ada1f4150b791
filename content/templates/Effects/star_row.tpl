# Stars of a won level that come in one after the other.
star_row layer=9
  + StarRow
  repeat n=1..3
    place{n} at={(n-2)*1.05},0
      + SpriteView sprite=star-empty size=1,1
      star inactive at=0,0,-0.01
        + SpriteView sprite=star size=1,1
