# Offers to play on after a loss, while there is a clip that pays for it.
use UIScreeens/RescueScreen variant=Rescue-Video nh=654 ns=260 np=0.469 bh=654 bs=260 bp=0.5 lh=560 ls=286 lp=0.527 lt=34
  MainContent
    Content
      btn-watch active
    Content-Boss
      btn-watch active
    Content-withOutObj
      stage-back active
      btn-watch active
      girl top size=150,217 pos=0,-160
        + ImageView sprite=girl-sad keepAspect takesTouches=false
