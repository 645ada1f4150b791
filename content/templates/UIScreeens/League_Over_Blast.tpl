# The tournament for blasts lets nobody in any more.
use Interface/LeagueOver id=txt_blastTournament sprite=trophy
