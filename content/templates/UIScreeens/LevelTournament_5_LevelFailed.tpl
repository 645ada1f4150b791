# The result of a lost level of the five: the row ends here and starts again.
use UIScreeens/LevelFail component=LevelTournamentLostWindow
  ~ WindowTransition isRemovedOnClose=true
  ~ LevelTournamentLostWindow LevelContainer=LevelFailed-Content/MainContent/way CrossSound=icon_Puff_Sound
  LevelFailed-Content
    MainContent
      Objectives-Content inactive
      txt-almost
        ~ LocaleLabel textId=txt_fiveAgain
      way bottom size=520,112 pos=0,204
        use Interface/TournamentStrip name=Level-Back center
          repeat n=1..5
            level-{n}
              cross inactive center size=62,62
                + ImageView sprite=cross-mark keepAspect takesTouches=false
                + PreparedTween autoPlay kind=Scale to=3,3,1 isFrom time=0.25 ease=InQuad
