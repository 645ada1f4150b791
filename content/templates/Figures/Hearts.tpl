# The health of a big worm: code shows "lost" over each heart that is gone, and its flash.
with from=0 to=3 y=0
Hearts
  plate at=0,{y}
    + SpriteView sprite=bigworm-hearts size=0.92,0.25
  repeat i={from}..{to}
    heart{i} at={(i-from-1.5)*0.215},{y}
      + SpriteView sprite=heart size=0.22,0.22
      lost inactive
        + SpriteView sprite=heart-empty size=0.23,0.23
      flash inactive
        + ParticleView effect="counter_number"
