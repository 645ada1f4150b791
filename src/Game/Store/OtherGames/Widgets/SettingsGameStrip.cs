namespace Pelloria.Game;

/// <summary>The row of other games in the settings, which always has the size that its template gives it.</summary>
public sealed class SettingsGameStrip : GameIconStrip;
