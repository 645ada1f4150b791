# The tournament for stars is over, and has brought no prize.
use Interface/LeagueClosed id=txt_starTournament sprite=star
  + StarTournamentClosed contentText=Window/txt-content place=Window/place
