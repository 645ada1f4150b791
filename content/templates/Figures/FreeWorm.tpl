# A worm that is out of its tube, glad and wriggling.
with balls=3
FreeWorm
  + FrameAnimation animations=freeWorm clip=Wriggle autoPlay
  repeat i=1..{balls}
    ball{i} at={(balls-i+1)*0.21},-0.06
      + SpriteView sprite=worm-ball
  head
    + SpriteView sprite=worm-head
    use Figures/Eyes name=eyes at=0,0.05 gap=0.08 size=0.8
    mouth at=0,-0.08 scale=0.8
      + SpriteView sprite=mouth-laugh
