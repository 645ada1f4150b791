# Before a level is given up: what it would cost in the tournament for blasts.
use Interface/PointsAtStake
  + TournamentRescueScreen txtScore=Window/score/txt-score
