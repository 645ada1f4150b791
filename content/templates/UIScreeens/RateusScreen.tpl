# Asks those who like the game for stars in the store.
RateusScreen stretch
  + WindowTransition animatesOnClose
  + RateUsScreen
  use Interface/Shade
  use Interface/AskForStars name=Window yes=OnRateUsButtonPressed no=OnNoThanksButtonPressed
