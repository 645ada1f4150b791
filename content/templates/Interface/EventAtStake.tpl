# Something that a lost level would cost. It bursts when the offer to play on is refused.
with icon= 
EventAtStake inactive size=96,84
  + PreparedTween id=LooseEvent kind=Scale to=0,0,1 time=0.25 ease=InBack
  bg stretch
    + ImageView sprite=stage-card takesTouches=false
    icon center size=48,48 pos=0,13
      + ImageView sprite={icon} keepAspect takesTouches=false
    Text center size=74,30 pos=0,-22
      + TextView fontSize=26 minFontSize=12 color=#4c1d95
    use Interface/CountMark name=lost tone=red text=– topright size=34,36 pos=-12,-14
