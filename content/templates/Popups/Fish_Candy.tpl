# An ingredient. One of its eleven looks is shown.
Fish_Candy layer=8
  repeat i=1..11
    glass{i} inactive
      + BoardSprite sprite=glass{i}
