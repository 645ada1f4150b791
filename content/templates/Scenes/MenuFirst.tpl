# The game that begins with a menu. It stands where the map stands otherwise, which sleeps until Play is pressed.
MenuFirst
  use Scenes/MainScene name=game
    Canvas
      EpisodeScreen inactive
        ~ ControllersLoader enabled=false
      MainMenu stretch
        + MainMenu
        + MenuParticles
        + MenuPlay playButton=MainMenu-Content/btn-play loadingScreen=loading
        + MenuConsent
        + MenuConnectButton facebookConnectButton=MainMenu-Content/btn-connect
        + MenuWindows
        + MainMenuLoader ControllersRoot=../../ControllersRoot StackController=../../Controllers/StackManager LogoSound=LogoSound
        + WindowTransition
        + SoundSource
        back stretch
          + SortingGroup sortingOrder=-2
          + ImageView
          + Backdrop picture=bg-menu
        petals inactive center
          + ParticleView effect=air_petals
        hearts inactive center
          + ParticleView effect=air_hearts
        moon topright size=90,90 pos=-90,-230
          + ImageView sprite=star keepAspect takesTouches=false
          + MoonSortingLayer
          + MoonSpider
        bats stretch
          + MenuBat bat=bat
          bat top size=90,60 pos=420,-230 inactive
            + ImageView sprite=bat keepAspect takesTouches=false
            + PreparedTween autoPlay kind=AnchorMove to=-420,-330,0 isFrom time=5 ease=InOutSine
        logo top size=500,190 pos=0,-150
          + ImageView sprite=pelloria-logo takesTouches=false
        MainMenu-Content top size=10,10 pos=0,-750
          use Interface/PillButton name=btn-play id=txt_play click=OnPlayButtonPressed center pos=0,220 inactive
          use Interface/PillButton name=btn-connect id=txt_fb_login click=OnConnectButtonPressed center pos=0,118 tone=blue width=300 height=76 font=32 inactive
            use Interface/LoginGift name=coins topright pos=-14,-2
        # Only for those who make levels.
        use Interface/PillButton name=SoundReplace text="Sounds" click=OnSoundReplaceButtonPressed bottom pos=0,70 tone=blue width=240 height=76 font=32 inactive
        TapToFire bottom size=470,76 pos=0,160 inactive
          + ImageView sprite=row-panel
          + Button click=OnPressed
          + TapToFireSwitch stateText=state
          label stretch margin=28,8,120,14
            + TextView text="A tap fires specials:" fontSize=32 color=#8a2a5c align=Left
          state right size=100,54 pos=-66,3
            + TextView fontSize=32 color=#c2276f
        loading inactive stretch
          use Interface/LoadingView name=view
        GDPR-Confirmation inactive stretch
          use Interface/PlainWindow name=window height=470 id=txt_consentTitle
            btn-close inactive
            text top size=440,150 pos=0,-150
              + TextView fontSize=30 minFontSize=20 color=#8a2a5c wrap
              + LocaleLabel textId=txt_consentText
            use Interface/PillButton name=btn-agree id=txt_consentTerms click=OnConsentAgreeButtonPressed top pos=0,-300 font=32
            btn-terms bottom size=200,50 pos=-110,50
              + Button click=OnTermsOfServiceButtonPressed
              + TextView fontSize=24 minFontSize=14 color=#7a3fb0
              + LocaleLabel textId=txt_termsOfService
            btn-privacy bottom size=200,50 pos=110,50
              + Button click=OnPrivacyPolicyButtonPressed
              + TextView fontSize=24 minFontSize=14 color=#7a3fb0
              + LocaleLabel textId=txt_privacyPolicy
      use Popups/GoogleLoginSuccessful inactive
