# The player chooses a face and a name.
UserAvatarSelection stretch
  + WindowTransition animatesOnClose
  + AvatarSelection frameTemplate=Window/faces/template ScrollContent=Window/faces nameField=Window/input-name selectedAvatarImage=Window/face
  use Interface/Shade
  use Interface/Window name=Window height=888 stage=244 id=txt_chooseFace click=OnCloseButtonPressed
    face top size=144,144 pos=0,-148
      + ImageView takesTouches=false
    use Interface/TextField name=input-name id=txt_logInHint width=440 height=68 font=34 bottom pos=0,592
      ~ InputField confirm=../btn-save
      text
        ~ TextView minFontSize=20 color=#c2276f richText=false
      btn-clear right size=44,44 pos=-36,0
        + ImageView sprite=cross-mark keepAspect color=#ffffffb0
        + Button click=ClearName
    faces bottom size=428,396 pos=0,346
      + GridLayout cellSize=90,90 spacing=16,12 limit=Columns count=4
      template inactive size=90,90
        + ImageView
        + Button click=OnAvatarPressed
        badge inactive stretch
          ring stretch margin=-6,-6,-6,-6
            + ImageView sprite=avatar-frame takesTouches=false
          tick topright size=42,38 pos=-6,-8
            + ImageView sprite=cheak-mark takesTouches=false
    use Interface/PillButton name=btn-save id=txt_save click=OnSaveButtonPressed bottom pos=0,80
