# After a won level: the player's score among those of others.
LC_Leaderboard stretch
  + WindowTransition animatesOnClose
  + LeaderboardScreen PlayerList=Window/standings Climb=Window/standings levelText=Window/Top-Panel/Image-Header/Text
  use Interface/Shade
  use Interface/Window height=930 stage=320 click=OnCloseButtonPressed pos=0,-50
    rays top size=300,300 pos=0,-158
      + ImageView sprite=window-rays takesTouches=false
    sign top size=160,160 pos=0,-160
      + ImageView sprite=trophy keepAspect takesTouches=false
    use Interface/ScoreList name=standings delay=0.7 height=440 bottom pos=0,366
      clip
        content
          own
            + Button click=OpenAvatarPopup pressedLook=false
    use Interface/PillButton name=btn-ok id=ok click=OnCloseButtonPressed bottom pos=0,80
