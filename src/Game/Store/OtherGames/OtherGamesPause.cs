using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the player may see the maker's other games: at the start, and again after some time away from the game.
/// </summary>
public sealed class OtherGamesPause
{
    /// <summary>Settings key: when the player left the game last, in seconds since 1970.</summary>
    private const string LeaveTimeKey = "LastSessionTimeStamp_spotad";

    /// <summary>
    /// Seconds after the start. Until then the window's focus changes by itself, and nobody has left.
    /// </summary>
    private const float FirstMoments = 10;

    /// <summary>Seconds away after which other games may be shown again.</summary>
    private const int LeastAbsence = 120;

    private bool isPlayerAway;

    public bool MayShowGames { get; private set; } = true;

    /// <summary>
    /// An entry of <see cref="MapNews"/>: the player is back on the map from a won level, and sees the games there. No
    /// window shows them after that.
    /// </summary>
    internal static News SeenOnMap => new(() => MapState.IsAfterWonLevel && Pause.MayShowGames, NoteSeenOnMap);

    private static OtherGamesPause Pause => OtherGamesController.Instance.Pause;

    private static MapState MapState => MapController.Instance!.State;

    private static void NoteSeenOnMap()
    {
        MapState.ForgetWonLevel();
        if (GamePictureManager.Instance.HasAllPictures)
            Pause.NoteGamesShown();
    }

    public void NoteGamesShown() => MayShowGames = false;

    /// <param name="paused">True when the player leaves the game, false when they are back.</param>
    internal void OnPause(bool paused)
    {
        if (Clock.Real < FirstMoments || paused == isPlayerAway)
            return;
        isPlayerAway = paused;
        if (paused)
            Settings.SetText(LeaveTimeKey, UnixTime.Now.ToString(CultureInfo.InvariantCulture));
        else
            ShowAgainAfterLongAbsence();
    }

    internal void ShowAgainAfterLongAbsence()
    {
        var leftAt = Settings.GetText(LeaveTimeKey, "0").ToLongOrDefault(0);
        if (UnixTime.Now - leftAt > LeastAbsence)
            MayShowGames = true;
    }
}
