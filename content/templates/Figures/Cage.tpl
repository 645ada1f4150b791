# Three rods hold a worm; each hit pulls one up.
Cage
  Mask
    repeat i=1..3
      Rod_{i} at={(i-2)*0.46},0
        {i}
          + StateAnimator animations=cageRod
          bar
            + SpriteView sprite=cage-rod
  Cage
    + StateAnimator animations=cageRod
    frame
      + SpriteView sprite=cage-frame
