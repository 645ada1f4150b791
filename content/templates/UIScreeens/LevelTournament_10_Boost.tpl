# Before a level of the ten. Its boosts have prices of their own.
use UIScreeens/BoostScreen component=LevelTournament_Boost goals=-166
  ~ WindowTransition removeOnDespawn=true
  ~ LevelTournament_Boost powerCostValues=10,8,15,10
  SafeArea
    BoostScreen-Content
      MainContent
        Stars-Content inactive
