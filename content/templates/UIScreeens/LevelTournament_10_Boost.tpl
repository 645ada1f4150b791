# Before a level of the ten. Its boosts have prices of their own.
use UIScreeens/BoostScreen component=LevelTournamentBoostScreen goals=-166
  ~ WindowTransition isRemovedOnClose=true
  # LevelTournament_5_Boost.tpl has the same prices.
  ~ LevelTournamentBoostScreen prices=10,8,15,10
  SafeArea
    BoostScreen-Content
      MainContent
        Stars-Content inactive
