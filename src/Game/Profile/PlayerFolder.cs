namespace Pelloria.Game;

/// <summary>Where a player's files lie unless a start option says otherwise.</summary>
public static class PlayerFolder
{
    public static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Pelloria");
}
