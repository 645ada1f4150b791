# Our other games below a won level: one page at a time, with a dot for each.
TryOtherGameScreenLC stretch
  + WindowTransition animatesOnClose
  + WonLevelGamesScreen PageTemplate=page DotTemplate=dot gamePanel=Window/view/games dotPanel=Window/dots currentDot=page-dot-now otherDot=page-dot
  use Interface/Shade
  use Interface/PlainWindow name=Window width=600 height=450 id=txt_moreGames click=OnClosePressed
    view center size=540,216 pos=0,0
      + ClipArea
      games left pivot=0,0.5 size=540,216
        + HorizontalLayout
        + OtherGamePages dotPanel=../../dots currentDot=page-dot-now otherDot=page-dot
    dots bottom size=400,30 pos=0,62
      + HorizontalLayout spacing=10 align=MiddleCenter
  page inactive size=540,216
    + ImageView keepAspect
    + Button
    btn-download bottomright size=170,58 pos=-100,44
      + ImageView sprite=small-button-green
      + Button
      Text stretch margin=16,4,16,9
        + TextView fontSize=30 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
        + LocaleLabel textId=txtPlayNow1
  dot inactive size=22,22
    + ImageView sprite=page-dot takesTouches=false
