namespace Pelloria.Game;

/// <summary>Knows how far a new player has come in the introduction of the game, which ends on the map.</summary>
public static class IntroductionRoute
{
    /// <summary>
    /// Number of the level that introduces the game, and ends with <see cref="IntroShow"/>; null: the road begins with
    /// a usual one. The developer panel can choose level 1.
    /// </summary>
    public static int? Level { get; internal set; }

    /// <summary>
    /// Settings key: 0 until the main menu has opened the first level, then <see cref="LevelWasOpened"/>.
    /// </summary>
    internal const string ProgressKey = "Level1PlayedFirstTime";

    internal const int LevelWasOpened = 1;

    /// <summary>
    /// The introduction continues on the map, which shows no new lands until it has ended. The level begins this, and
    /// the map ends it, at the latest when it closes.
    /// </summary>
    public static bool IsOnMap { get; private set; }

    public static void BeginOnMap() => IsOnMap = true;

    public static void EndOnMap() => IsOnMap = false;
}
