# Asks for stars in the store, and counts who would rather not.
ReviewScreen stretch
  + WindowTransition animatesOnClose
  + ReviewScreen
  use Interface/Shade
  use Interface/AskForStars name=Window yes=OnYesClick no=OnNoClick close=OnCloseClick
