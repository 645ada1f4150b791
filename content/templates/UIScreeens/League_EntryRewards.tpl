# The player has got into a tournament, and a gift box opens.
League_EntryRewards stretch
  + WindowTransition doAnimateOnDespawn
  + League_EntryRewards Gift_Box=Window/box PowerContainer=Window/rewards btnGreat=Window/btn-ok
  + SoundSource
  use Interface/Shade
  use Interface/Window height=720 stage=300 id=txt_congratulations click=OnClosePressed
    use Interface/GiftBox name=box box=wood size=200 top pos=0,-176
    txt-content bottom size=480,80 pos=0,344
      + TextView fontSize=32 smallestSize=20 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_leagueIsIn
    use Interface/RewardRow name=rewards bottom pos=0,230
    use Interface/PillButton name=btn-ok inactive id=txt_great click=OnOkButtonPressed bottom pos=0,92
