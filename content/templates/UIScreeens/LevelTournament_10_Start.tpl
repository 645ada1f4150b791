# Ten levels are announced.
use Interface/Rounds id=txt_tenTitle text=txt_tenStart ok=txt_play
  ~ LevelTournamentWindow StartSound=giftStart
