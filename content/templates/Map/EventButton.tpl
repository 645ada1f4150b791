# The button of a tournament: its icon, the time that is left, and a mark as long as the player has not looked.
with sprite=trophy tone=purple click= badge=
EventButton size=84,88 inactive
  + ImageView sprite=round-{tone}
  + Button click={click}
  + NewsBadge settingKey={badge}
  + GroupAlpha
  + PreparedTween kind=Fade amount=0.001 isFrom time=0.25 autoPlay
  repeat id=EPI-0,EPI-0-L
    + PreparedTween id={id} kind=AnchorMove to=200,0 isRelative isFrom time=0.5 ease=OutBack
  # What has just arrived stands in its light.
  basic_flash center size=120,120 inactive
    + ImageView sprite=map-level-ring takesTouches=false
    + PreparedTween kind=Fade amount=0 isFrom time=2 curve="0:0 0.1:1 0.25:1 1:0" autoPlay
  img-bg center size=56,56 pos=0,4
    img-power stretch
      + ImageView sprite={sprite} keepAspect takesTouches=false
      + StateAnimator animations=standing
    tournament_rays inactive
    img-enable inactive
    img-disable inactive bottomright size=40,40 pos=-2,6
      + ImageView sprite=clock keepAspect takesTouches=false
  img-timer-bg bottom size=96,32 pos=0,-8
    + ImageView sprite=counter
    txt-EndsIn stretch margin=8,2,8,4
      + TextView fontSize=20 minFontSize=12 color=#ffffff
    Container-LeagueCountDown inactive
    Container-LeagueStart inactive
      img-blast center size=56,56 pos=0,54
  blast_collect_tour center size=80,40 pos=0,50 inactive
    "+5" stretch
      + TextView fontSize=30 color=#ffffff outlineWidth=0.12 outlineColor=#3d1247
  replay_icon topright size=30,30 pos=-4,-6
    + ImageView sprite=badge-new takesTouches=false
