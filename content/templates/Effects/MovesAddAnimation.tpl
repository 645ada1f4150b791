# Extra moves on their way to the counter.
MovesAddAnimation layer=9
  Text
    + TextView fontSize=1.6 color=#ffffff outlineWidth=0.14 outlineColor=#c2276f sortingOrder=4
