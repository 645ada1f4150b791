# The places of the tournament for stars.
use Interface/Ranking
  + StarTournamentRankingScreen PlayerList=Window/standings loadingBar=Window/loading ConnectionError=Window/txt-error
