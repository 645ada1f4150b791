# The places of the tournament for stars, in a small window.
use Interface/Ranking height=480 rows=374
  + ShortStarRanking PlayerList=Window/standings loadingBar=Window/loading ConnectionError=Window/txt-error
