# The result of a won level of the ten.
use Interface/WonWindow component=LevelTournamentWonWindow
