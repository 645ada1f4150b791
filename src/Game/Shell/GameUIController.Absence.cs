using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the player may see the maker's other games again: at the start, and after some time away from the game.
/// </summary>
public partial class GameUIController
{
    /// <summary>Stored under this key: when the player left the game last, in seconds since 1970.</summary>
    private const string LastSessionKey = "LastSessionTimeStamp_spotad";

    /// <summary>
    /// Seconds after the start. Until then the window's focus changes by itself, and nobody has left.
    /// </summary>
    private const float FirstMoments = 10;

    /// <summary>Seconds away after which other games may be shown again.</summary>
    private const int LeastAbsence = 120;

    private bool wasPaused;

    public bool CanShowOtherGames { get; private set; } = true;

    public void NoteOtherGamesShown() => CanShowOtherGames = false;

    /// <summary>Seconds since 1970.</summary>
    public int GetCurrentTimeStamp() => (int)UnixTime.Now;

    /// <summary>Nothing in this edition calls it: <see cref="OnPause"/> does the same.</summary>
    public void OnComingFromBackground() => CheckAbsence();

    protected override void OnPause(bool paused)
    {
        if (Clock.Real < FirstMoments || paused == wasPaused)
            return;
        wasPaused = paused;
        if (paused)
            StoreLeaveTime();
        else
            CheckAbsence();
    }

    private void StoreLeaveTime() =>
        Settings.SetText(LastSessionKey, GetCurrentTimeStamp().ToString(CultureInfo.InvariantCulture));

    private void CheckAbsence()
    {
        long leftAt = Settings.GetText(LastSessionKey, "0").ToIntOrDefault(0);
        var absence = GetCurrentTimeStamp() - leftAt;
        if (absence > LeastAbsence)
            CanShowOtherGames = true;
    }
}
