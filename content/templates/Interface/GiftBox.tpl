# A gift box that can shake, open and be locked.
with box=wood size=200
GiftBox size={size},{size*0.97}
  # OpeningBox.ShakeTime and LevelStartGift.ShakeTime wait for this.
  + PreparedTween id=Shake kind=PunchTurn to=0,0,9 time=0.45 loops=4 ease=Linear
  + PreparedTween id=Open kind=PunchScale to=0.22,0.22,0 time=0.5
  closed stretch
    + ImageView sprite=gift-{box} keepAspect takesTouches=false
  open inactive stretch
    + ImageView sprite=gift-{box}-open keepAspect takesTouches=false
  gift-locked inactive bottomright size={size*0.36},{size*0.36} pos={size*-0.12},{size*0.14}
    + ImageView sprite=lock keepAspect takesTouches=false
