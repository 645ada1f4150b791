# A ghost that leaves its sweet and flies to another one.
ghost layer=8
  + SpriteView sprite=ghost sortingOrder=3
