# The ice over one cell of an ice cream; the code shows the cell's part of the whole pane.
coneIce layer=8
  + sp2dSprite collection=big sprite=popsicle-ice-2
