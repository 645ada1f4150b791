# Asks those who like the game for stars in the store.
RateusScreen stretch
  + WindowTransition doAnimateOnDespawn
  + RateusScreen
  use Interface/Shade
  use Interface/AskForStars name=Window yes=OnRateUsButtonPressed no=OnNoThanksButtonPressed
