# Five levels in a row are announced.
use Interface/Rounds id=txt_fiveTitle text=txt_fiveStart ok=txt_play
  ~ LevelTournamentWindow StartSound=giftStart
