# After a won level: a friend has been passed.
Facebook-AheadOfFriends stretch
  + WindowTransition animatesOnClose
  + FriendPassedWindow playerPanel=MainContent/Window/beating friendPanel=MainContent/Window/beaten messageText=MainContent/Window/txt-message
      LoadingIndicator=MainContent/Window/btn-share/spinner
  use Interface/Shade
  MainContent stretch
    use Interface/Window height=620 stage=310 id=txt_aheadTitle click=OnCloseButtonPressed
      beating top size=200,214 pos=-94,-192
        Image-Profilepic center size=146,146 pos=0,6
          + ImageView sprite=avatar keepAspect takesTouches=false
        crown top size=84,70 pos=0,8
          + ImageView sprite=crown keepAspect takesTouches=false
        Text-Name bottom size=190,40 pos=0,14
          + TextView fontSize=32 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73 richText=false
      beaten top size=180,160 pos=118,-219
        Image-Profilepic center size=106,106 pos=0,22
          + ImageView sprite=avatar keepAspect takesTouches=false
        Text-Name bottom size=170,36 pos=0,14
          + TextView fontSize=27 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73 richText=false
      txt-message bottom size=470,90 pos=0,226
        + TextView fontSize=36 minFontSize=20 wrap color=#8a2a5c richText=false
      use Interface/PillButton name=btn-share id=txt_share click=OnShareButtonPressed bottom pos=0,92
        spinner inactive right size=56,56 pos=-44,6
          + ImageView sprite=spinner takesTouches=false
          + PreparedTween kind=Turn amount=-360 wholeTurn time=1.1 loops=-1 ease=Linear autoPlay ignoreTimeScale
