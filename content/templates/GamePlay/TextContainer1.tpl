# A text that keeps the state of an object, mostly unseen.
TextContainer1 layer=8
  + TextView text=0 fontSize=0.35 outlineWidth=0.14 outlineColor=#3b2415
