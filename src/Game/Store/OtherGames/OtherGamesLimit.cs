using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Limits how often a window with the maker's other games opens by itself: once after the start, and again after each
/// longer time away from the game.
/// </summary>
public sealed class OtherGamesLimit
{
    /// <summary>Settings key: when the player left the game last, in seconds since 1970.</summary>
    private const string LeaveTimeKey = "LastSessionTimeStamp_spotad";

    /// <summary>
    /// Seconds after the start. Until then the window's focus changes by itself, and nobody has left.
    /// </summary>
    private const float FirstMoments = 10;

    /// <summary>
    /// Seconds away after which other games may be shown again. SessionManager.MaxAbsence is the same for all else.
    /// </summary>
    private const int MinAbsence = 120;

    private bool isPlayerAway;

    public bool MayShowGames { get; private set; } = true;

    public void OnGamesShown() => MayShowGames = false;

    /// <summary>The player leaves the game, or is back.</summary>
    internal void SetPlayerAway(bool isAway)
    {
        if (Clock.RealTime < FirstMoments || isAway == isPlayerAway)
            return;
        isPlayerAway = isAway;
        if (isAway)
            Settings.SetText(LeaveTimeKey, UnixTime.Now.ToString(CultureInfo.InvariantCulture));
        else
            ShowAgainAfterLongAbsence();
    }

    private void ShowAgainAfterLongAbsence()
    {
        var leftAt = Settings.GetText(LeaveTimeKey, "0").ToLongOrDefault(0);
        if (UnixTime.Now - leftAt > MinAbsence)
            MayShowGames = true;
    }
}
