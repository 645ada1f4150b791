# Before a level is given up: what it would cost in the tournament for stars.
use Interface/PointsAtStake sprite=star
  + StarTournamentWarning scoreText=Window/score/txt-score
