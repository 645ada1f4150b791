# All five levels have been won.
use Interface/RoundsWon
