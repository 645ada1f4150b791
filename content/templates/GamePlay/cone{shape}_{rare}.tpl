# Ice creams with two or three scoops also come in two paper cups.
with shape=2..3 rare=3..4
cone{shape}_{rare} layer=8
  + BoardSprite collection=big sprite=cone{shape}_{rare}
  ConeObjective inactive
    + BoardSprite collection=big sprite=cone{shape}_{rare}
