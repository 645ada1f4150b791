# The count of an object that covers several cells.
TextContainerPopsical layer=8
  + TextView text=5 fontSize=0.45 outlineWidth=0.16 outlineColor=#3b2415
