# Announces the offer made to this player.
PreviousOfferScreen stretch
  + WindowTransition animatesOnClose
  + OfferAnnouncementScreen headerText=Window/Top-Panel/Image-Header/Text
  use Interface/Shade
  use Interface/Window height=620 stage=312 click=OnClosePressed
    gift top size=206,206 pos=0,-176
      + ImageView sprite=gift takesTouches=false
      + PreparedTween autoPlay kind=Turn to=0,0,4 time=0.5 ease=InOutSine loops=-1 loopKind=PingPong
    use Interface/Countdown name=time-left top pos=0,-310
      txt-time
        + OfferTimeLabel
    txt-content bottom size=480,120 pos=0,216
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_offerSoon
    use Interface/PillButton name=btn-ok id=txt_great click=OnOkPressed bottom pos=0,92
