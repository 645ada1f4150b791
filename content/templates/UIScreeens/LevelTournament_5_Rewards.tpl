# What the treasure behind the five levels holds.
use Interface/Rounds id=txt_fiveTitle text=txt_roundsReward
  ~ LevelTournamentWindow ShowsOnlyRewards
