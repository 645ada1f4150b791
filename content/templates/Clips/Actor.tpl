# A picture of a clip: pops up at a second and, if it leaves, shrinks away at another.
with sprite= from=0 until=99 x=0 y=0 w=100 h=100 name=
Actor center size={w},{h} pos={x},{y} scale=0
  + ImageView sprite="{sprite}" keepAspect takesTouches=false
  + PreparedTween kind=Scale to=1,1,1 time=0.45 delay={from} ease=OutBack autoPlay ignoreTimeScale
  + PreparedTween kind=Scale to=0,0,1 time=0.3 delay={until} ease=InBack autoPlay ignoreTimeScale
