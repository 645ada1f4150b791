# The player has moved up or down a league, or stays; once it welcomes them to the leagues.
League_Upgrade stretch
  + WindowTransition animatesOnClose
  + LeagueChangeWindow leagueImage=Window/shield titleText=Window/Top-Panel/Image-Header/Text messageText=Window/txt-content
      leagueText=Window/txt-league buttonText=Window/btn-ok/label fireworksSound=bonusReached
  + SoundSource
  use Interface/Shade
  use Interface/Window height=740 stage=320 id=txt_leagues click=OnCloseButtonPressed
    rays top size=330,330 pos=0,-168
      + ImageView sprite=window-rays takesTouches=false
    shield top size=166,182 pos=0,-150
      + ImageView sprite=league-1 keepAspect takesTouches=false
    txt-league top size=360,56 pos=0,-272
      + TextView fontSize=42 minFontSize=22 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    txt-content bottom size=480,84 pos=0,346
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/LeagueLadder name=ladder size=70 bottom pos=0,230
    use Interface/PillButton name=btn-ok id=txt_great click=OnOkButtonPressed bottom pos=0,92
    btn-info bottomright size=72,76 pos=-59,94
      + ImageView sprite=btn-help
      + Button click=OnInfoButtonPressed
