using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows how far a new player has come in the introduction of the game, which ends on the map.</summary>
public static class IntroductionRoute
{
    /// <summary>
    /// Settings key: how far a new player has come. 0 before the first level, then one of the two numbers below.
    /// </summary>
    internal const string ProgressKey = "Level1PlayedFirstTime";

    /// <summary>The main menu has opened the first level.</summary>
    internal const int LevelWasOpened = 1;

    /// <summary>The introduction has led to the map.</summary>
    internal const int HasLedToMap = 2;

    /// <summary>
    /// The introduction continues on the map, which shows no new lands until it has ended. The level begins this, and
    /// the map ends it, at the latest when it closes.
    /// </summary>
    public static bool IsOnMap { get; private set; }

    public static void BeginOnMap() => IsOnMap = true;

    public static void EndOnMap() => IsOnMap = false;
}
