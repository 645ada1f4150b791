# The tournament for blasts is announced.
use Interface/LeagueEntry id=txt_blastTournament sprite=trophy
