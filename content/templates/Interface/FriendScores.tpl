# Scores of the player and friends on this level, for the lower edge of a screen; the way to log in for those who have not.
FriendScores bottom size=580,172 pos=0,104
  + FacebookPanel FacebookConnectContainer=connect FacebookFriendsListContainer=list FriendRows=list/clip/content
      FriendRowTemplate=list/clip/content/template
  + OrientedWindow setsScale setsPosition LandscapeScale=0.75,0.75,1 LandscapePosition=0,66,0 PortraitPosition=0,104,0
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.001 isFrom time=0.2 delay=0.3
  + PreparedTween id=1 kind=Fade amount=0 time=0.1
  connect inactive stretch
    + BannerAwarePosition portraitPositionWithBanner=0,30
    back center size=560,104
      + ImageView sprite=row-panel takesTouches=false
    txt-connect left size=306,76 pos=184,4
      + TextView fontSize=27 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_friendsScores
    use Interface/PillButton name=btn-connect id=txt_fb_login tone=blue width=190 height=74 font=34 click=OnConnectButtonPressed right pos=-118,2
  list inactive stretch
    + BannerAwarePosition portraitPositionWithBanner=0,62
    back stretch
      + ImageView sprite=row-panel takesTouches=false
    clip center size=552,164 pos=0,2
      + ClipArea
      + ScrollView content=content horizontal vertical=false
      content center size=552,164
        + HorizontalLayout spacing=6 padding=4,0,4,0 align=MiddleCenter
        + ContentFit width
        template inactive size=104,158
          Friend-image top size=72,72 pos=0,-56
            Image-Rays inactive center size=106,156 pos=0,-24
              + ImageView sprite=day-today takesTouches=false
            Image-Frame center size=72,75
              Image-Profilepic center size=62,62 pos=0,1
                + ImageView takesTouches=false
              rim
                + ImageView sprite=avatar-frame takesTouches=false
          btn-life inactive top size=50,48 pos=31,-70
            + ImageView sprite=heart keepAspect
            + Button click=OnSendLifeButtonClick
            gift center size=28,28 pos=0,3
              + ImageView sprite=gift-silver keepAspect takesTouches=false
          Image-Invite inactive top size=44,46 pos=34,-70
            + ImageView sprite=btn-plus keepAspect
            + Button click=OnSmallInviteButtonClick
          Text-Invite-name inactive bottom size=98,30 pos=0,46
            + TextView fontSize=24 minFontSize=20 color=#8a2a5c richText=false
          Image-Crown inactive top size=46,40 pos=0,-14
            + ImageView sprite=crown keepAspect takesTouches=false
          Text-rank topleft size=34,30 pos=20,-24
            + TextView fontSize=28 minFontSize=16 color=#ffffff outlineWidth=0.12 outlineColor=#7c1549
          Text-name bottom size=92,30 pos=0,49
            + TextView fontSize=24 minFontSize=18 color=#8a2a5c richText=false
          Text-score bottom size=76,30 pos=0,25
            + TextView fontSize=26 minFontSize=16 color=#c2276f
    btn-invitefriends inactive topright size=56,58 pos=-8,8
      + ImageView sprite=btn-friends keepAspect
      + Button click=OnInviteButtonPressed
