# What leagues are, and where the player stands.
League_Intro stretch
  + WindowTransition animatesOnClose
  + LeagueIntro timerContainer=Window/time-left
  use Interface/Shade
  use Interface/Window height=620 stage=270 id=txt_leagues click=OnCloseButtonPressed
    use Interface/LeagueLadder name=ladder top pos=0,-156
    use Interface/Countdown name=time-left top pos=0,-268
      txt-time
        + LeagueTimer
    txt-content bottom size=480,130 pos=0,238
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_leagueIntro
    use Interface/PillButton name=btn-ok id=txt_great click=OnOkButtonPressed bottom pos=0,92
