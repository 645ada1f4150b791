# The result of a lost level of the ten.
use UIScreeens/LevelFail component=LevelTournamentLostWindow
  ~ WindowTransition isRemovedOnClose=true
