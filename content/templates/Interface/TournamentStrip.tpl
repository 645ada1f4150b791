# The five levels of a tournament.
TournamentStrip size=500,80
  line center size=400,10
    + ImageView sprite=bar takesTouches=false
  repeat n=1..5
    level-{n} center size=72,76 pos={(n-3)*96},0
      disable stretch
        + ImageView sprite=badge-grey takesTouches=false
      enable inactive stretch
        + ImageView sprite=badge-green takesTouches=false
      txt-level stretch margin=6,4,6,8
        + TextView text={n} fontSize=42 color=#ffffff outlineWidth=0.1 outlineColor=#5f5f5f
      checkMark inactive topright size=38,36 pos=-4,-6
        + ImageView sprite=cheak-mark takesTouches=false
