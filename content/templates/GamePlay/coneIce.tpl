# The ice over one cell of an ice cream; the code shows the cell's part of the whole pane.
coneIce layer=8
  + BoardSprite collection=big sprite=popsicle-ice-2
