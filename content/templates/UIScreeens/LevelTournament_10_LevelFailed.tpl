# The result of a lost level of the ten.
use UIScreeens/LevelFail component=LevelTournament_LevelFail
  ~ WindowTransition removeOnDespawn=true
