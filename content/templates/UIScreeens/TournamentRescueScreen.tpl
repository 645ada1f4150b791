# Before a level is given up: what it would cost in the tournament for blasts.
use Interface/PointsAtStake
  + BlastTournamentWarning scoreText=Window/score/txt-score
