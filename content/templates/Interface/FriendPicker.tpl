# The player ticks friends, who all get something. picture: what it is; words: what happens; go: the button.
with title= words= go= picture=heart
FriendPicker stretch
  use Interface/Shade
  use Interface/Window name=Window height=800 stage=306 id={title} click=OnCloseButtonPressed
    picture top size=104,96 pos=0,-130
      + ImageView sprite={picture} keepAspect takesTouches=false
    txt-words top size=480,62 pos=0,-210
      + TextView fontSize=28 minFontSize=18 wrap color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73 richText=false
      + LocaleLabel textId={words}
    tabs inactive top size=480,56 pos=0,-210
      btn-all left size=236,56 pos=118,0
        + ImageView sprite=tab
        + Button click=OnAllFriendsTabSelected
        Text stretch margin=14,4,14,4
          + TextView fontSize=26 minFontSize=14 color=#8a2a5c
          + LocaleLabel textId=txt_tabAllFriends
      btn-playing right size=236,56 pos=-118,0
        + ImageView sprite=tab-chosen
        + Button click=OnPlayingFriendsTabSelected
        Text stretch margin=14,4,14,4
          + TextView fontSize=26 minFontSize=14 color=#8a2a5c
          + LocaleLabel textId=txt_tabPlayingFriends
    use Interface/TickRow name=all top pos=0,-270 change=list.OnAll
    list bottom pivot=0.5,0 size=496,340 pos=0,142
      + TickList LineTemplate=content/friend AllBox=../all ActionButton=../btn-accept EmptyNotice=nobody
      + ClipArea
      + ScrollView content=content
      content topwide pivot=0.5,1 size=0,100
        + VerticalLayout spacing=6 align=UpperCenter
        + ContentFit height
        use Interface/FriendRow name=friend
      nobody inactive center size=420,200
        + TextView fontSize=28 minFontSize=20 wrap color=#8a2a5c
        + LocaleLabel textId=txt_noFriends
    use Interface/PillButton name=btn-accept id={go} click=OnAcceptButtonPressed bottom pos=0,80
      + GroupAlpha
