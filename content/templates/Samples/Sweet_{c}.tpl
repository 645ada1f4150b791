# A sweet with a hidden count, as boards have them by the hundred; the benchmark makes its objects from it.
Sweet_{c} tag={c} layer=8
  + SpriteView sprite=Candy_{c} sortingOrder=1
  + PreparedTween id=0 kind=PunchScale to=0.2,0.2,0 time=0.3
  candyCount inactive at=0.2,-0.2,-0.01
    + TextView text=+0 fontSize=0.3 outlineWidth=0.1 outlineColor=#5a2c00
