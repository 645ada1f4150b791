# The result of a won level.
use Interface/WonWindow component=LevelComplete
  ~ WindowTransition isRemovedOnClose=false
  + ShareOffer Source=LevelComplete ShareButton=LevelComplete-Content/MainContent/Bottom-Panel/btn-share
  LevelComplete-Content
    MainContent
      Bottom-Panel
        use Interface/PillButton name=btn-done id=txtContinue click=OnCloseButtonPressed font=50 center inactive
        btn-share inactive right size=80,84 pos=-26,0
          + ImageView sprite=btn-share
          + Button click=OnShareButtonPressed
  use Interface/FriendScores name=friends
