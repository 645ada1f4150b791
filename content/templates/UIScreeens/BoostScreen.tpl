# The window before a level.
with component=BoostScreen height=620 stage=262 goals=-176
BoostScreen stretch
  + WindowTransition animatesOnClose isRemovedOnClose=false
  + {component} titleText=SafeArea/BoostScreen-Content/MainContent/Top-Panel/Image-Header/Text
      ObjectiveContainer=SafeArea/BoostScreen-Content/MainContent/goals powerContainer=SafeArea/BoostScreen-Content/MainContent/power-panel
      videoButton=SafeArea/BoostScreen-Content/MainContent/btn-video videoHelp=SafeArea/BoostScreen-Content/MainContent/video-help
      invitationText=SafeArea/BoostScreen-Content/MainContent/txt-boosts
      powerTapSound=powerTapSound birdSound=birdSound
  + HardLevelFrame MainContent=SafeArea/BoostScreen-Content/MainContent/frame CloseButton=SafeArea/BoostScreen-Content/MainContent/btn-close
      LevelHeader=SafeArea/BoostScreen-Content/MainContent/Top-Panel/Image-Header badge=SafeArea/BoostScreen-Content/MainContent/txt-hard
      title=SafeArea/BoostScreen-Content/MainContent/Top-Panel/Image-Header/Text
      badgeSparks=SafeArea/BoostScreen-Content/MainContent/txt-hard/sparks
  + SoundSource
  use Interface/Shade
  SafeArea stretch
    # No tweens here: the stack sets those of this object anew whenever the window opens.
    BoostScreen-Content center size=560,{height}
      use Interface/Window name=MainContent height={height} stage={stage} click=OnCloseButtonPressed
        use Interface/HardMark name=txt-hard
        Stars-Content top size=200,60 pos=0,-72
          Stars-Back stretch
            repeat n=1..3
              star-{n} center size={42+(n-1)*(3-n)*8},{42+(n-1)*(3-n)*8} pos={(n-2)*62},{(n-1)*(3-n)*4}
                + ImageView sprite=star-small-empty takesTouches=false
                star-active stretch
                  + ImageView sprite=star-small takesTouches=false
        goals top size=510,130 pos=0,{goals}
          objectiveBg stretch
            + HorizontalLayout align=MiddleCenter spacing=14
            repeat n=1..5
              objective-{n} inactive size=104,128
                + ImageView sprite=stage-card takesTouches=false
                img-objective center size=88,68 pos=0,20
                  + ImageView ignoreMargin takesTouches=false
                txt-Count center size=96,44 pos=0,-36
                  + TextView fontSize=42 minFontSize=16 color=#4c1d95
          img-boss inactive stretch
            troll center size=116,136 pos=-130,0
              + ImageView sprite=boss keepAspect takesTouches=false
            txt-boss center size=300,80 pos=84,0
              + TextView fontSize=42 minFontSize=20 wrap color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
              + LocaleLabel textId=txtLevelObj1
        txt-boosts bottom size=470,40 pos=0,328
          + TextView fontSize=30 minFontSize=18 color=#8a2a5c
          + LocaleLabel textId=txt_chooseBoosts
        power-panel bottom size=500,124 pos=0,240
          + HorizontalLayout align=MiddleCenter spacing=28
          repeat id=7,8,9,10
            power-{id} size=104,110
              + ImageView sprite=power-button
              + Button click=OnPowerClick({id})
              img-power center size=68,68 pos=0,3
                + ImageView sprite=power-{id} keepAspect takesTouches=false
              img-selected inactive center size=126,130 pos=0,1
                + ImageView sprite=power-chosen takesTouches=false
              particle_power inactive center size=1,1
                boost_tap_tablet inactive center size=1,1
                  + ParticleView effect="button tap"
              checkmark inactive topright size=50,46 pos=-8,-14
                + ImageView sprite=cheak-mark takesTouches=false
                + PreparedTween id=enable kind=Scale time=0.3 ease=OutBack
              img-locked inactive stretch
                + ImageView sprite=power-button-locked takesTouches=false
                picture center size=64,64 pos=0,3
                  + ImageView sprite=power-{id} keepAspect color=#ffffff66 takesTouches=false
                lock bottomright size=46,46 pos=-12,18
                  + ImageView sprite=lock keepAspect takesTouches=false
              add-button inactive bottom size=84,44 pos=0,2
                + ImageView sprite=small-button-blue
                coin left size=28,28 pos=27,3
                  + ImageView sprite=coin takesTouches=false
                txt-value stretch margin=42,0,10,6
                  + TextView fontSize=32 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#08306f
              use Interface/CountMark name=count-button
          # Darkens all but the boosts while their help is shown.
          blackbg inactive anchors=0.5,0.5,0.5,0.5 size=10000,10000
            + LayoutItem ignore
            + SortingGroup sortingOrder=4
            + ImageView sprite=black-backlay
            + Button click=OnDarknessPressed pressedLook=false
            + GroupAlpha
            + PreparedTween kind=Fade amount=0 isFrom time=0.2 autoPlay
            use Interface/Placed name=box p=0,210 l=-520,0 sp=500,150 sl=420,170
              + ImageView sprite=speech-box takesTouches=false
              txt-help stretch margin=30,16,30,26
                + TextView fontSize=34 minFontSize=18 wrap color=#7a2a8a
                + LocaleLabel textId=help_boosts
        use Interface/PillButton name=btn-play id=txt_play click=OnPlayButtonPressed bottom pos=0,106
          crown topleft size=84,84 pos=14,-10
            + ImageView enabled=false keepAspect
            + LevelCrownImage crownImage=. bronzePicture=crown-1 silverPicture=crown-2 goldPicture=crown
        btn-video inactive bottom size=80,84 pos=220,106
          + ImageView sprite=power-button
          + Button click=OnVideoButtonPressed
          gift center size=52,52 pos=0,3
            + ImageView sprite=gift keepAspect takesTouches=false
          vid bottomright size=34,36 pos=-10,10
            + ImageView sprite=badge-video takesTouches=false
        # Darkens all but that button, once, and says what it is for. Nearer, so that it also covers what follows the window.
        video-help inactive bottom size=80,84 pos=220,106,-10
          + VideoButtonHelp videoButton=../btn-video flashParticle=shine
          dark center size=10000,10000
            + ImageView sprite=black-backlay
            + Button click=OnBackgroundPressed pressedLook=false
            + PreparedTween kind=Fade amount=0 isFrom time=0.2 autoPlay
          box center size=370,130 pos=0,78 pivot=0.83,0
            + PreparedTween kind=Scale to=0.5,0.5,1 isFrom time=0.35 ease=OutBack autoPlay
            ground stretch
              + ImageView sprite=speech-box takesTouches=false
            tag bottom size=48,44 pos=110,-8 scale=-1,1,1
              + ImageView sprite=speech-tail takesTouches=false
            txt-help stretch margin=26,16,26,26
              + TextView fontSize=34 minFontSize=20 wrap color=#7a2a8a
              + LocaleLabel textId=help_video_boost
          shine center size=1,1
            + ParticleView effect=sparkel
    use Interface/FriendScores name=friends
