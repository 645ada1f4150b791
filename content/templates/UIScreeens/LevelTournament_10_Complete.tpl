# All ten levels have been won.
use Interface/RoundsWon
