# A player chooses a name and a face, or says who of those that have played here they are.
LogIn stretch
  + LogInWindow
  use Interface/Shade
  use Interface/Window height=800 stage=300 id=txt_logInTitle click=OnClose
    face top size=136,136 pos=0,-164
      + ImageView sprite=neighbour-1 takesTouches=false
    btn-left top size=72,74 pos=-140,-164
      + ImageView sprite=btn-back
      + Button click=OnFaceBefore
    btn-right top size=72,74 pos=140,-164
      + ImageView sprite=btn-next
      + Button click=OnNextFace
    txt-name-label bottom size=470,36 pos=0,452
      + TextView fontSize=28 minFontSize=20 color=#8a2a5c
      + LocaleLabel textId=txt_logInName
    input-name bottom size=440,72 pos=0,396
      + ImageView sprite=input-field
      + InputField confirm=../btn-go label=text hint=hint
      text stretch margin=24,0,24,0
        + TextView fontSize=34 minFontSize=20 color=#c2276f richText=false
      hint stretch margin=24,0,24,0
        + TextView fontSize=30 color=#7f659b
        + LocaleLabel textId=txt_logInHint
    txt-alone inactive bottom size=430,120 pos=0,260
      + TextView fontSize=28 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_logInAlone
    txt-known bottom size=470,36 pos=0,330
      + TextView fontSize=26 minFontSize=20 color=#8a2a5c
      + LocaleLabel textId=txt_logInKnown
    known bottom size=490,130 pos=0,240
      + ClipArea
      + ScrollView content=content horizontal vertical=false
      content left pivot=0,0.5 size=490,130
        + HorizontalLayout spacing=14 align=MiddleCenter
        + ContentFit width
        template inactive size=106,126
          + Button click=OnKnown
          img-face top size=84,84 pos=0,-44
            + ImageView sprite=neighbour-1 takesTouches=false
          txt-name bottom size=106,34 pos=0,18
            + TextView fontSize=24 minFontSize=16 color=#8a2a5c richText=false
    use Interface/PillButton name=btn-go id=txt_fb_login click=OnGo bottom pos=0,92
  join inactive stretch
    use Interface/Shade
    use Interface/PlainWindow name=Window height=640 id=txt_joinTitle click=OnClose
      img-face center size=110,110 pos=0,176
        + ImageView sprite=neighbour-1 takesTouches=false
      txt-join center size=470,160 pos=0,26
        + TextView fontSize=29 minFontSize=20 wrap color=#8a2a5c richText=false
      use Interface/PillButton name=btn-me id=txt_joinYes click=OnMe bottom pos=0,188
      use Interface/PillButton name=btn-not id=txt_joinNo tone=blue width=300 height=76 font=36 click=OnNotMe bottom pos=0,84
  anew inactive stretch
    use Interface/Shade
    use Interface/PlainWindow name=Window height=640 id=txt_newRoadTitle click=OnStay
      img-face center size=110,110 pos=0,176
        + ImageView sprite=neighbour-1 takesTouches=false
      txt-anew center size=470,160 pos=0,26
        + TextView fontSize=29 minFontSize=20 wrap color=#8a2a5c
        + LocaleLabel textId=txt_newRoadText
      use Interface/PillButton name=btn-anew id=txt_newRoadYes click=OnBeginAnew bottom pos=0,188
      use Interface/PillButton name=btn-stay id=txt_personalNo tone=blue width=300 height=76 font=36 click=OnStay bottom pos=0,84
