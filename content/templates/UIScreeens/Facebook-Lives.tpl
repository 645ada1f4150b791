# The player asks friends for lives.
Facebook-Lives stretch
  + WindowTransition animatesOnClose
  + FacebookAskForLives friends=FriendPicker/Window/list words=FriendPicker/Window/txt-words tabs=FriendPicker/Window/tabs
      allFriendsTab=FriendPicker/Window/tabs/btn-all playingFriendsTab=FriendPicker/Window/tabs/btn-playing ActiveTabSprite=tab-chosen NormalTabSprite=tab
  use Interface/FriendPicker title=txt_askFriends words=txt_askLivesWords go=txt_ask
