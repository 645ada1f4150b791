# A picture that jumps in when its window is there.
with sprite= delay=0.3
PopPicture
  + ImageView sprite={sprite} keepAspect takesTouches=false
  + StateAnimator
  + DelayedPopIn delay={delay}
  + PreparedTween id=Enter to=1,1,1 time=0.4 ease=OutBack
