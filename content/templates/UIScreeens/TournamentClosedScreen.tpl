# The tournament for blasts is over, and has brought no prize.
use Interface/LeagueClosed id=txt_blastTournament sprite=trophy
  + BlastTournamentClosed contentText=Window/txt-content place=Window/place
