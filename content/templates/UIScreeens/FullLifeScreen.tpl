# For players with all their lives: friends can send some to keep, and get some.
FullLifeScreen stretch
  + WindowTransition animatesOnClose
  + FullLifeScreen
  use Interface/Shade
  use Interface/Window height=620 stage=290 id=txt_livesFull click=OnCloseButtonPressed
    heart top size=170,154 pos=0,-160
      + ImageView sprite=heart takesTouches=false
    txt-content bottom size=470,80 pos=0,274
      + TextView fontSize=32 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_fullLivesDesc
    use Interface/PillButton name=btn-ask id=txt_askFriends click=OnAskLivesButtonPressed bottom pos=0,170 height=92 font=46
      use Interface/LoginGift name=coins topright pos=10,-8
    use Interface/PillButton name=btn-send id=txt_sendLives tone=blue click=OnSendLivesButtonPressed bottom pos=0,70 width=300 height=76 font=38
