# The player has got into a tournament, and a gift box opens.
League_EntryRewards stretch
  + WindowTransition animatesOnClose
  + LeagueEntryRewards Box=Window/box Rewards=Window/rewards greatButton=Window/btn-ok
  + SoundSource
  use Interface/Shade
  use Interface/Window height=720 stage=300 id=txt_congratulations click=OnClosePressed
    use Interface/GiftBox name=box box=wood size=200 top pos=0,-176
    txt-content bottom size=480,80 pos=0,344
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_leagueIsIn
    use Interface/RewardRow name=rewards bottom pos=0,230
    use Interface/PillButton name=btn-ok inactive id=txt_great click=OnOkButtonPressed bottom pos=0,92
