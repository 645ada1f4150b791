# Invites to the levels of a season.
Halloween_Banner stretch
  + WindowTransition animatesOnClose
  + SeasonInvitation invitationText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=620 stage=360 id=txt_holidayTitle
    land top size=444,256 pos=0,-212
      + ImageView sprite=episode-banner-3 takesTouches=false
    txt-content bottom size=460,70 pos=0,202
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=txt_play click=OnOkButtonPressed bottom pos=0,92
