# Giving up a level of the tournament over ten levels.
use UIScreeens/QuitConfirm-Level
