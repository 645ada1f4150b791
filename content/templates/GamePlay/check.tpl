# A full count of an ice bag.
check layer=8 inactive
  + BoardSprite sprite=Candy_1_Check
