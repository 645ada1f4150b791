using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows how far a new player has come in the introduction of the game, which ends on the map.</summary>
public static class IntroductionProgress
{
    /// <summary>
    /// Number of the level that introduces the game, and ends with <see cref="IntroShow"/>; null: the road begins with
    /// a usual one. The developer panel can choose level 1.
    /// </summary>
    public static int? Level { get; internal set; }

    /// <summary>Settings key: 1 once the main menu has opened the first level for a new player.</summary>
    private const string StartedKey = "Level1PlayedFirstTime";

    /// <summary>The main menu has opened the first level for this player. From then on it opens the map.</summary>
    internal static bool HasStarted => Settings.GetInt(StartedKey) != 0;

    internal static void MarkStarted() => Settings.SetInt(StartedKey, 1);

    /// <summary>
    /// The introduction continues on the map, which shows no new lands until it has ended. It begins there when the
    /// level has been played, and ends at the latest when the map closes.
    /// </summary>
    [field: PerPlayer]
    public static bool IsOnMap { get; private set; }

    public static void StartOnMap() => IsOnMap = true;

    public static void EndOnMap() => IsOnMap = false;
}
