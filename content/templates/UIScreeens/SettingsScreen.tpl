# The player's switches, and the doors to help and to what they may read.
with holds=false
SettingsScreen stretch
  + WindowTransition doAnimateOnDespawn
  + WindowRules HoldsLevel={holds} BackKey=NothingInSidePanel
  + SettingsScreen soundContainer=Window/row-sound musicContainer=Window/row-music consentContainer=Window/row-consent
      txt_appverstion=Window/txt-version txt_playerid=Window/txt-id
  use Interface/Shade
  use Interface/PlainWindow name=Window height=610 id=txt_settings click=OnCloseButtonPressed
    use Interface/SettingRow name=row-sound id=txt_sounds click=OnSoundPressed top pos=0,-140
    use Interface/SettingRow name=row-music id=txt_music click=OnMusicPressed top pos=0,-204
    use Interface/SettingRow name=row-consent id=txt_noteHowIPlay click=OnConsentButtonPressed top pos=0,-268
    use Interface/PillButton name=btn-personal id=txt_personal click=OnPersonlizedButtonPressed top pos=-114,-350 tone=blue width=216 height=72 font=28
    use Interface/PillButton name=btn-legal id=txt_legal click=OnLegalButtonPressed top pos=114,-350 tone=blue width=216 height=72 font=28
    use Interface/PillButton name=btn-help id=txt_howToPlay click=OnHelpButtonPressed top pos=0,-436 tone=orange width=300 height=72 font=30
    txt-id bottom size=450,34 pos=0,62
      + Button click=OnCopyToClipboardPressed
      + TextView fontSize=20 smallestSize=10 color=#7a3fb0
    txt-version bottom size=300,28 pos=0,34
      + TextView fontSize=18 smallestSize=12 color=#8a2a5c
