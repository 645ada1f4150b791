# Our other games, opened by their round button and for those who have no life left. What the component does depends on the name of its object.
MoreGames stretch
  + WindowTransition doAnimateOnDespawn
  use Interface/OtherGamesPanel name=panel
