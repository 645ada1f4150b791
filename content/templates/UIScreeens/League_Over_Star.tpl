# The tournament for stars lets nobody in any more.
use Interface/LeagueOver id=txt_starTournament sprite=star
