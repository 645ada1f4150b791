# The list of a tournament that counts in the leagues. Its own component gets the parts of this one.
LeagueStandings stretch
  + WindowTransition animatesOnClose
  use Interface/Shade
  use Interface/Standings name=Window
    frame
      # The leagues below and above stand behind the player's own.
      league-below top size=68,75 pos=-72,70 angle=8
        + ImageView keepAspect takesTouches=false
        + LeagueShield LeagueImage=.
      league-above top size=68,75 pos=72,70 angle=-8
        + ImageView keepAspect takesTouches=false
        + LeagueShield ShowsLeagueAbove LeagueImage=.
      img-league top size=104,114 pos=0,76
        + ImageView sprite=league-1 keepAspect takesTouches=false
    time-left
      txt-time
        + LeagueTimer
    btn-info topleft size=72,76 pos=30,-4
      + ImageView sprite=btn-help
      + Button click=OnInfoButtonClick
