# Before a level is given up: what it would cost in the tournament for stars.
use Interface/PointsAtStake sprite=star
  + StarTournamentRescueScreen txtScore=Window/score/txt-score
