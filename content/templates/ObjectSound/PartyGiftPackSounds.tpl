PartyGiftPackSounds
  + SoundSet Clips=Party_pack_Gift_Power
