# The same as "MoreGames", under the name by which the start may open it.
TryOtherGameScreen stretch
  + WindowTransition doAnimateOnDespawn
  use Interface/OtherGamesPanel name=panel
