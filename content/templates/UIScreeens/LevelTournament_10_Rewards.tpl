# What the treasure behind the ten levels holds.
use Interface/Rounds id=txt_tenTitle text=txt_roundsReward
  ~ LevelTournamentWindow ShowsOnlyRewards
