# Small sign in a corner: progress is being saved in the cloud. mark: a wheel that turns, then a tick or a cross.
with mark=spinner turns=true
SyncIcon topright size=76,58 pos=-142,-114
  + SortingGroup plane=197
  + ImageView sprite=cloud-sync takesTouches=false
  + PreparedTween kind=Scale to=0,0,1 isFrom time=0.3 ease=OutBack autoPlay ignoreTimeScale
  mark center size=34,34 pos=0,-2
    + ImageView sprite={mark} keepAspect takesTouches=false
    + PreparedTween kind=Turn amount=-360 wholeTurn time=1.1 loops=-1 ease=Linear autoPlay ignoreTimeScale enabled={turns}
