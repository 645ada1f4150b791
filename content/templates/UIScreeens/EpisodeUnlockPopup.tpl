# A new land has opened.
EpisodeUnlockPopup stretch
  + WindowTransition animatesOnClose
  + ShareOffer Source=EpisodeUnlock ShareButton=MainContent/Bottom-Panel/btn-share
  + EpisodeUnlock ShareOffer=. episodeUnlockSound=episodeUnlockSound
  BG stretch
    + GroupAlpha
    use Interface/Shade
  use Interface/Window name=MainContent height=640 stage=360 click=OnCloseButtonPressed
    repeat n=1..12
      Banner_{n} top size=444,256 pos=0,-212 inactive
        + ImageView sprite=episode-banner-{n} takesTouches=false
        text bottom size=400,60 pos=0,42
          + TextView fontSize=44 minFontSize=22 color=#ffffff outlineWidth=0.1 outlineColor=#7c1549 shadowColor=#7c1549
    PopupParticle top size=10,10 pos=0,-190 inactive
      + ParticleView effect="crown_unlock"
    use Interface/PillButton name=btn-go id=txt_great click=OnCloseButtonPressed bottom pos=0,196
    Bottom-Panel bottom size=350,90 pos=0,86
      use Interface/PillButton name=btn-share id=txt_share tone=blue height=84 font=40 click=OnShareButtonPressed center
