# The same places, in a small window.
use Interface/Ranking height=560 rows=384
  + StarTournamentRanking Standings=Window/standings loadingBar=Window/loading ConnectionError=Window/txt-error
