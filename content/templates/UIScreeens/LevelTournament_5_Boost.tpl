# Before a level of the five: the way to the chest is shown, and what it will bring to other tournaments.
use UIScreeens/BoostScreen component=LevelTournamentBoostScreen height=700 stage=342 goals=-254
  ~ WindowTransition isRemovedOnClose=true
  # LevelTournament_10_Boost.tpl has the same prices.
  ~ LevelTournamentBoostScreen prices=10,8,15,10 LevelContainer=SafeArea/BoostScreen-Content/MainContent/way
  SafeArea
    BoostScreen-Content
      MainContent
        Stars-Content inactive
        way top size=520,90 pos=0,-118
          use Interface/TournamentStrip name=Level-Back center
            repeat n=1..5
              level-{n}
                use Interface/LevelPoints name=tournamentContainer pos=0,4
                use Interface/LevelPoints name=ghosttournamentContainer pos=0,-22
