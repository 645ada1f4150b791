# A worm over four cells, listening to music. Hits break first the band of its headphones, then the speakers.
with colour=pink
BigWorm
  + StateAnimator animations=bigWorm
  + BigWormYawn
  tail at=0.095,-0.442
    + SpriteView sprite=bigworm-{colour}-tail
  head at=-0.126,0.111
    + SpriteView sprite=bigworm-{colour}-head
    use Figures/Eyes name=eyes at=0,0.05 gap=0.166 size=1.7
    mouth at=0,-0.22 scale=1.4
      + SpriteView sprite=mouth-smile
    phones
      band at=0,0.285
        + SpriteView sprite=bigworm-band
      speakers
        left at=-0.5,0
          + SpriteView sprite=bigworm-speaker
        right at=0.5,0
          + SpriteView sprite=bigworm-speaker flipX
  Bug_Sleep inactive at=0.4,0.6 scale=1.6
    + SpriteView sprite=devil-zzz
