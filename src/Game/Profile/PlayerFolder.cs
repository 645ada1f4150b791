namespace Pelloria.Game;

/// <summary>Where a player's files lie unless a start option says otherwise.</summary>
public static class PlayerFolder
{
    public static string Default => Path.Combine(Home, "Pelloria");

    /// <summary>Whoever tries levels out is another player: that takes no power from the one who plays the game, and opens no level.</summary>
    public static string Editor => Path.Combine(Home, "Pelloria Editor");

    /// <summary>The world is nobody's own: two players' folders are two people in it.</summary>
    public static string World => Path.Combine(Home, "Pelloria World", "world.db");

    /// <summary>May be missing: whoever writes there first makes it, and can say why if that fails.</summary>
    private static string Home => Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
}
