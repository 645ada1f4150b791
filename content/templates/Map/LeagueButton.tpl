# The button of a tournament that counts in the leagues: on the way into it how far the player is, then their league and place.
with sprite=trophy tone=orange click= kind=Blast
use Map/EventButton sprite={sprite} tone={tone} click={click} badge=badge_league
  img-timer-bg
    txt-EndsIn inactive
    Container-LeagueCountDown
      txt-time stretch margin=8,2,8,4
        + TextView fontSize=20 minFontSize=12 color=#ffffff
        + LeagueEntryTimer
      txt-score center size=90,30 pos=0,34
        + TextView fontSize=26 minFontSize=14 color=#ffffff outlineWidth=0.14 outlineColor=#3d1247
        + LeagueEntryProgress Kind={kind}
    Container-LeagueStart
      + MapLeagueShield
      txt-time stretch margin=8,2,8,4
        + TextView fontSize=20 minFontSize=12 color=#ffffff
        + LeagueTimer
      img-bg center size=40,44 pos=-36,72
        img-league stretch
          + ImageView sprite=league-1 keepAspect takesTouches=false
      txt-rank center size=90,30 pos=0,34
        + TextView fontSize=26 minFontSize=14 color=#ffffff outlineWidth=0.14 outlineColor=#3d1247
        + LeagueUserRank
