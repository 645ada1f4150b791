# The tournament for stars begins.
use Interface/LeagueStart id=txt_starTournament sprite=star text=txt_starsBegin
  + StarTournamentStartScreen RulesText=Window/txt-content StartSound=giftStart
