# The part of the road that the player will see next, far out of sight: its pictures are drawn meanwhile.
RoadAhead stretch
  + Canvas match=1
  + ClipArea
  + RoadAhead
  ground bottom pivot=0.5,0 size=640,640 pos=0,-9000
    + RoadScale
    + RoadSides
    Background stretch
      repeat i=0..3
        use Map/Ground name=picture-{i}
