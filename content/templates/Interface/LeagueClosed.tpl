# A tournament of the leagues is over, and has brought no prize.
with id= sprite=trophy
LeagueClosed stretch
  + WindowTransition animatesOnClose
  use Interface/Shade
  use Interface/Window height=580 stage=260 id={id}
    sign top size=150,150 pos=0,-152
      + ImageView sprite={sprite} keepAspect takesTouches=false
    clock top size=72,72 pos=64,-190
      + ImageView sprite=clock keepAspect takesTouches=false
    place top size=150,50 pos=0,-258
      + ImageView sprite=counter takesTouches=false
      txt-place stretch margin=12,2,12,6
        + TextView fontSize=32 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    txt-content bottom size=480,120 pos=0,216
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=ok click=OnClosePressed bottom pos=0,92
