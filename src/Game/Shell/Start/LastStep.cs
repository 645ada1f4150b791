using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Stores where the player has come to last, for other editions of the game.</summary>
public static class LastStep
{
    /// <summary>Settings key.</summary>
    public const string Key = "FirstLaunchLevelPlay";

    /// <summary>Where the player has gone. Settings store these numbers.</summary>
    public enum Place
    {
        /// <summary>From the main menu into the first level, as a new player.</summary>
        FirstLevelFromMenu = 0,

        /// <summary>From the main menu to the map.</summary>
        MapFromMenu = 1,

        Level = 2,
    }

    internal static void Save(Place place) => Settings.SetInt(Key, (int)place);
}
