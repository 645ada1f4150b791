# The settings, opened from a paused level, which waits. Accounts are changed on the map.
use UIScreeens/SettingsScreen level=true
