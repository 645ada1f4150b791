# The settings, opened from a paused level, which waits.
use UIScreeens/SettingsScreen holds=true
