# Lives from friends, and their wishes for some. Without any it leads to sending lives.
Facebook-Inbox stretch
  + WindowTransition animatesOnClose
  + WindowRules BackKey=NothingInSidePanel
  + FacebookInbox messages=Window/list aboutText=Window/txt-words lifeSprite=heart lifeAddedSound=lifeAddAnimationSound MessageParts=Window/txt-words,Window/list NoMessageParts=Window/txt-none,Window/btn-invite
  + SoundSource
  use Interface/Shade
  use Interface/Window name=Window height=800 stage=306 id=txt_inbox click=OnCloseButtonPressed
    picture top size=110,100 pos=0,-130
      + ImageView sprite=letter keepAspect takesTouches=false
    txt-words top size=480,62 pos=0,-210
      + TextView fontSize=28 minFontSize=18 wrap color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73
      + LocaleLabel textId=txt_inboxWords
    use Interface/TickRow name=all top pos=0,-270 change=list.OnAll
    list bottom pivot=0.5,0 size=496,340 pos=0,142
      + TickList LineTemplate=content/message AllBox=../all ActionButton=../btn-accept
      + ClipArea
      + ScrollView content=content
      content topwide pivot=0.5,1 size=0,100
        + VerticalLayout spacing=6 align=UpperCenter
        + ContentFit height
        use Interface/FriendRow name=message text=Text-messgae room=58 size=488,78
          Text-messgae
            ~ TextView fontSize=26 wrap
          Image-message right size=50,50 pos=-88,2
            + ImageView sprite=btn-mail keepAspect takesTouches=false
    use Interface/PillButton name=btn-accept id=txt_accept click=OnAcceptButtonPressed bottom pos=0,80
      + GroupAlpha
    txt-none inactive bottom size=430,140 pos=0,300
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_noMessages
    use Interface/PillButton name=btn-invite id=txt_sendLives click=OnSendLivesButtonPressed inactive bottom pos=0,80
