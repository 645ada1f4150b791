# A treasure that can shake and open.
with size=250
Chest size={size},{size*0.89}
  # OpeningBox.ShakeTime waits for this.
  + PreparedTween id=Shake kind=PunchTurn to=0,0,7 time=0.45 loops=4 ease=Linear
  + PreparedTween id=Open kind=PunchScale to=0.22,0.22,0 time=0.5
  closed stretch
    + ImageView sprite=chest keepAspect takesTouches=false
  open inactive stretch
    + ImageView sprite=chest-open keepAspect takesTouches=false
