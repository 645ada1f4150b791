# From which level on there are leagues.
LeagueUnlockNotification stretch
  + WindowTransition animatesOnClose
  + LeagueUnlockNotification unlockedAtText=Window/txt-level
  use Interface/Shade
  use Interface/Window height=640 stage=270 id=txt_leagues click=OnCloseButtonPressed
    use Interface/LeagueLadder name=ladder top pos=0,-156
    txt-level bottom size=480,50 pos=0,318
      + TextView fontSize=36 minFontSize=20 color=#c2276f
    txt-content bottom size=480,130 pos=0,220
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_leagueIntro
    use Interface/PillButton name=btn-ok id=txt_great click=OnCloseButtonPressed bottom pos=0,92
