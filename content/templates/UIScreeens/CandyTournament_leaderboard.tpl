# The list of the tournament for collected sweets.
CandyTournament_leaderboard stretch
  + WindowTransition animatesOnClose
  + GhostTournamentLeaderboard PlayerList=Window/standings Climb=Window/standings loadingBar=Window/loading ConnectionError=Window/txt-error
  use Interface/Shade
  use Interface/Window height=930 stage=320 id=txt_ghostTournament click=OnCloseButtonClick pos=0,-50
    rays top size=300,300 pos=0,-158
      + ImageView sprite=window-rays takesTouches=false
    sign top size=150,150 pos=0,-160
      + ImageView sprite=ghost keepAspect takesTouches=false
    place top size=130,60 pos=-170,-168
      + TextView fontSize=54 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      + GhostTournamentUserRank
    points top size=130,60 pos=170,-168
      + TextView fontSize=54 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      + GhostTournamentScore
    use Interface/Countdown name=time-left top pos=0,-318
      txt-time
        + GhostTournamentTimer
    use Interface/ScoreList name=standings icon=ghost bottom pos=0,294
    loading inactive bottom size=96,96 pos=0,300
      + ImageView sprite=spinner takesTouches=false
      + PreparedTween kind=Turn amount=-360 wholeTurn time=1.2 loops=-1 autoPlay ease=Linear
    txt-error inactive bottom size=440,160 pos=0,300
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=msg_internet
