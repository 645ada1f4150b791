# The list of a tournament that counts in the leagues. Its own component gets the parts of this one.
LeagueStandings stretch
  + WindowTransition doAnimateOnDespawn
  use Interface/Shade
  use Interface/Standings name=Window
    frame
      img-league top size=104,114 pos=0,76
        + ImageView sprite=league-1 keepAspect takesTouches=false
    time-left
      txt-time
        + LeagueTimer
    btn-info topleft size=72,76 pos=30,-4
      + ImageView sprite=btn-help
      + Button click=OnInfoButtonClick
