# The settings, opened from a paused level, which waits. What leads away from the level stays on the map.
use UIScreeens/SettingsScreen holds=true
  Window
    row-avatar inactive
    doors
      btn-account inactive
