# Points for a tournament that would be lost with the level.
with sprite=trophy
PointsAtStake stretch
  + WindowTransition animatesOnClose
  use Interface/Shade
  use Interface/Window height=640 stage=300 id=txt_quitLevelTitle
    girl top size=150,217 pos=-110,-176
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    sign top size=130,130 pos=90,-140
      + ImageView sprite={sprite} keepAspect takesTouches=false
    score top size=170,56 pos=90,-238
      + ImageView sprite=counter takesTouches=false
      txt-score stretch margin=12,2,12,6
        + TextView fontSize=36 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    txt-content bottom size=480,80 pos=0,276
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_pointsAtStake
    silent bottom size=456,50 pos=0,190
      + ImageView color=#ffffff00
      + Toggle mark=tick/img-checkmark change=OnDoNotShowAgainPressed
      tick left size=46,46 pos=40,0
        + ImageView sprite=tick-box takesTouches=false
        img-checkmark inactive size=38,38
          + ImageView sprite=cheak-mark takesTouches=false
      label stretch margin=76,2,0,2
        + TextView fontSize=27 minFontSize=20 color=#8a2a5c align=Left
        + LocaleLabel textId=txt_notAgain
    use Interface/PillButton name=btn-continue id=txt_playOn click=OnContinuePressed bottom pos=0,92
