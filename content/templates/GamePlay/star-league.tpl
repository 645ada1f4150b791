# A star on its way into the box that counts for the league.
star-league layer=9
  + LeagueStarFlight
  figure scale=90
    + SpriteView sprite=star size=1,1
