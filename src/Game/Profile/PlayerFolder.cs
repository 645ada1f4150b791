namespace Pelloria.Game;

/// <summary>Where a player's files lie unless a start option says otherwise.</summary>
public static class PlayerFolder
{
    public static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Pelloria");

    /// <summary>The world is nobody's own: two players' folders are two people in it.</summary>
    public static string World => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Pelloria World", "world.db");
}
