# The tournament for stars is announced.
use Interface/LeagueEntry id=txt_starTournament sprite=star
