# An ice cream over several cells, drawn two cells wide. What flies to its row looks the same.
with shape=1..4 look=1..2
cone{shape}_{look} layer=8
  + BoardSprite collection=big sprite=cone{shape}_{look}
  ConeObjective inactive
    + BoardSprite collection=big sprite=cone{shape}_{look}
