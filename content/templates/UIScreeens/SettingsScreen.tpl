# The player's switches above, and the doors to accounts, help and what they may read below.
with level=false
SettingsScreen stretch
  + WindowTransition animatesOnClose
  + WindowRules PausesLevel={level} BackKey=NothingInSidePanel
  + SettingsScreen soundContainer=Window/row-sound musicContainer=Window/row-music consentContainer=Window/row-consent
      notificationContainer=Window/row-notifications fullScreenContainer=Window/row-fullscreen smallScreenContainer=Window/row-smallscreen
      flagImage=Window/doors/btn-language/flag PersonalizeContainer=Window/doors/btn-personal LegalContainer=Window/doors/btn-legal
      chosenGamesContainer=Window/games-few allGamesContainer=Window/games-all
      versionText=Window/txt-version playerIdText=Window/txt-id
  + SettingsAvatar row=Window/row-avatar saveButton=Window/btn-save
  + SettingsAccounts isInLevel={level} friendsButton=Window/doors/btn-friends mailButton=Window/doors/btn-account
      emailText=Window/doors/btn-account/Logout-Panel/txt-email
  use Interface/Shade
  use Interface/Window name=Window height=822 stage=380 id=txt_settings click=OnCloseButtonPressed
    row-avatar top size=456,68 pos=0,-116
      + ImageView sprite=stage-card
      + Button click=OnAvatarButtonPressed
      Image-icon left size=58,58 pos=40,1
        + ImageView keepAspect takesTouches=false
      txt-userName stretch margin=84,6,56,8
        + TextView fontSize=32 minFontSize=14 color=#8a2a5c align=Left
      arrow right size=24,24 pos=-30,1 angle=90
        + ImageView sprite=map-arrow keepAspect takesTouches=false
    btn-save inactive top size=70,68 pos=193,-116
      + ImageView sprite=stage-card
      + Button click=OnSaveProgressButtonClicked
      icon center size=50,42 pos=0,1
        + ImageView sprite=cloud-sync keepAspect takesTouches=false
    use Interface/SettingRow name=row-sound id=txt_sounds click=OnSoundPressed top pos=-121,-182 width=214
    use Interface/SettingRow name=row-music id=txt_music click=OnMusicPressed top pos=121,-182 width=214
    row-volume top size=456,50 pos=0,-234
      + MusicVolumeSlider volumeSlider=slider
      label left pivot=0,0.5 size=210,46
        + TextView fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73 align=Left
        + LocaleLabel textId=txt_musicVolume
      slider right size=186,28 pos=-117,0
        + ImageView sprite=slider
        + Slider handle=handle bar=bar change=OnVolumeChange
        bar
          + ImageView sprite=slider-fill takesTouches=false
        handle size=48,48
          + ImageView sprite=knob
    use Interface/SettingRow name=row-consent id=txt_noteHowIPlay click=OnConsentButtonPressed top pos=0,-286
    use Interface/SettingRow name=row-fullscreen id=txt_fullScreen click=EnterFullScreen top pos=0,-338
      Image-icon-1
        img-checkmark inactive
    use Interface/SettingRow name=row-smallscreen id=txt_fullScreen click=LeaveFullScreen top pos=0,-338
    # A desktop shows none.
    use Interface/SettingRow name=row-notifications id=txt_notifications click=OnNotificationPressed top pos=0,-338 inactive
    doors top pivot=0.5,1 size=456,340 pos=0,-398
      + GridLayout cellSize=222,60 spacing=12,8 limit=Columns count=2
      use Interface/SettingDoor name=btn-language id=txt_language click=OnSelectLanguageButtonPressed
        flag left size=34,34 pos=28,3
          + ImageView sprite=btn-world keepAspect takesTouches=false
      use Interface/SettingDoor name=btn-personal id=txt_personal click=OnPersonalizedButtonPressed
      use Interface/Pill name=btn-account tone=blue click=OnMailButtonPressed size=222,60
        Login-Panel stretch margin=18,2,18,10
          + TextView fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#0b4a8c
          + LocaleLabel textId=txt_mailLogin
        Logout-Panel stretch margin=18,2,18,10 inactive
          txt-email stretch
            + TextView fontSize=24 minFontSize=17 color=#ffffff outlineWidth=0.08 outlineColor=#0b4a8c
      use Interface/Pill name=btn-friends tone=blue click=OnFriendsButtonPressed inactive
        Text-facebook stretch margin=18,2,18,10
          + TextView fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#0b4a8c
          + LocaleLabel textId=txt_fb_login
        use Interface/LoginGift name=Reward-Panel topright pos=-8,6
      use Interface/SettingDoor name=btn-help id=txt_howToPlay click=OnHelpButtonPressed
      use Interface/SettingDoor name=btn-support id=txt_support click=OnSupportButtonPressed
      use Interface/SettingDoor name=btn-rate id=txt_rateUs click=OnRateButtonPressed
      use Interface/SettingDoor name=btn-restore id=txt_restore click=OnRestorePurchasesButtonPressed
      use Interface/SettingDoor name=btn-games id=txt_moreGames click=OnMoreGamesButtonPressed
      use Interface/SettingDoor name=btn-legal id=txt_legal click=OnLegalButtonPressed
    txt-id bottom size=450,34 pos=0,62
      + Button click=OnCopyToClipboardPressed
      + TextView fontSize=20 minFontSize=10 color=#7a3fb0
    txt-version bottom size=300,28 pos=0,36
      + TextView fontSize=18 minFontSize=12 color=#8a2a5c
    # Below the window.
    use Interface/ChosenGamesRow name=games-few inactive bottom pos=0,-58
    use Interface/GamesRow name=games-all inactive bottom pos=0,-58
