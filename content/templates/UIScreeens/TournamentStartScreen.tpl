# The tournament for blasts begins.
use Interface/LeagueStart id=txt_blastTournament sprite=trophy text=txt_blastsBegin
  + BlastTournamentStartScreen StartSound=giftStart
