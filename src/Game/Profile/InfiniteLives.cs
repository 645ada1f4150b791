namespace Pelloria.Game;

/// <summary>
/// Settings keys, and their values, of the hours in which the player loses no life.
/// <see cref="UserProfile.GiveInfiniteLives"/> begins such a time, and <see cref="LifeController"/> ends it. Times are
/// in <see cref="UnixTime"/>.
/// </summary>
public static class InfiniteLives
{
    /// <summary>Holds <see cref="Started"/> or <see cref="Ended"/>.</summary>
    public const string StateKey = "InfinteEnergyTimerState";

    public const string StartKey = "InfinteEnergyStartTimer";
    public const string EndKey = "InfinteEnergyEndTimer";

    /// <summary>The last time the clock was seen. One that reads earlier later on has been set back.</summary>
    public const string LastSeenKey = "InfinteEnergyPauseTimer";

    public const string Started = "started";
    public const string Ended = "ended";

    /// <summary>Seconds that a clock may correct itself by.</summary>
    public const int Tolerance = 10;
}
