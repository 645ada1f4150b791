# Five sweets in a line become a colour bomb, and what it does then. Fifteen seconds.
Clip-ColourBomb stretch
  back center
    + Backdrop picture=bg-map-2
  stage center size=560,560
    use Clips/Actor name=glow sprite=fx_rays from=3.7 until=9.6 w=620 h=620
      ~ ImageView color=#ffffff99
      + PreparedTween kind=Turn amount=360 wholeTurn time=14 loops=-1 ease=Linear autoPlay ignoreTimeScale
    repeat i=0..4
      sweet{i} center size=96,96 pos={i*108-216},700
        + ImageView sprite=Candy_6 takesTouches=false
        + PreparedTween kind=AnchorMove to={i*108-216},0,0 time=0.8 delay={0.3+i*0.25} ease=OutBounce autoPlay ignoreTimeScale
        + PreparedTween kind=AnchorMove to=0,0,0 time=0.35 delay=3.2 ease=InQuad autoPlay ignoreTimeScale
        + PreparedTween kind=Scale to=0,0,1 time=0.2 delay=3.45 autoPlay ignoreTimeScale
    repeat i=0..3
      use Clips/Actor name=left{i} sprite=Candy_{i+1} from={5.2+i*0.1} until={7.6+i*0.12} x=-215 y={i*120-180} w=92 h=92
      use Clips/Actor name=right{i} sprite=Candy_{i+1} from={5.3+i*0.1} until={8.1+i*0.12} x=215 y={180-i*120} w=92 h=92
    use Clips/Actor name=top sprite=Candy_7 from=5.6 until=7.8 x=0 y=200 w=92 h=92
    use Clips/Actor name=foot sprite=Candy_5 from=5.7 until=8.3 x=0 y=-200 w=92 h=92
    use Clips/Actor name=bomb sprite=butterflyMain from=3.6 until=9.4 w=150 h=150
      + PreparedTween kind=Turn amount=720 wholeTurn time=2.4 delay=7 ease=InOutQuad autoPlay ignoreTimeScale
    use Clips/Actor name=girl sprite=girl-joy from=10 w=330 h=420 y=30
  use Clips/Caption id=clip_fiveInLine from=0.4 lasts=3
  use Clips/Caption id=clip_colourBomb from=3.9 lasts=2.8
  use Clips/Caption id=clip_swapIt from=7.2 lasts=2.4
  use Clips/Caption id=clip_tryIt from=10.2 lasts=9
