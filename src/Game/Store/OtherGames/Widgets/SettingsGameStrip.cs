namespace Pelloria.Game;

/// <summary>The row of other games in the settings. It keeps the size that its template gives it.</summary>
public sealed class SettingsGameStrip : GameIconStrip;
