using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// While a tournament for stars runs, tells the player in the window before a level that a level won before can still
/// bring stars for it: once in each tournament, and once more after each start of the game.
/// </summary>
internal static class ReplayHelp
{
    /// <summary>
    /// A tournament for stars runs, the player has not been told yet, and is about to play a level of the road again.
    /// </summary>
    internal static bool IsDue
    {
        get
        {
            var isLeagueForStars =
                LeagueManager.Instance.Entry.IsOpen && LeagueTournaments.CurrentKind == LeagueTournamentType.Star;
            var isTournamentOn = isLeagueForStars || StarTournamentClock.Instance.RemainingTime > 0;
            var isToldAlready = Settings.GetInt(StarTournamentController.HelpKey) != 0;
            var isOnRoad = MapController.Instance != null && UserProfile.PlayedEventName.Length == 0;
            return isTournamentOn && !isToldAlready && isOnRoad && WonLevel != null;
        }
    }

    /// <summary>The current level, if it has been won before.</summary>
    private static LevelRecord? WonLevel =>
        LevelRecords.Find(UserProfile.CurrentLevel) is { LevelStar: > 0 } record ? record : null;

    /// <summary>Shows the help when the player has had a moment to look at the window.</summary>
    /// <param name="stars">The row of stars in the window. The help is placed there.</param>
    internal static IEnumerator<Wait> ShowSoon(SceneObject window, SceneObject? stars)
    {
        const float delay = 1;
        // Whoever has opened the window disables the input after this, for a shorter time: the last call decides.
        yield return Wait.Frame;
        InputController.Instance.DisableInputFor(delay);
        yield return Wait.Seconds(delay);
        // If another window has opened above this one meanwhile, nobody could close the help.
        if (ScreenStack.Instance.PeekScreen() == window)
            Show(stars);
    }

    /// <summary>Does nothing if the current level has not been won before.</summary>
    private static void Show(SceneObject? stars)
    {
        if (WonLevel is not { } record)
            return;
        Settings.SetInt(StarTournamentController.HelpKey, 1);
        if (StarTournamentHelp.Open(record.LevelStar) is { } help && stars != null)
            PlaceOn(stars, help);
    }

    private static void PlaceOn(SceneObject stars, SceneObject help)
    {
        const float height = -120;
        // So large that its shade covers the whole screen.
        const float size = 5000;
        help.SetParent(stars, keepWorldTransform: false);
        help.AnchoredPosition = new Vector2(0, height);
        help.Rect!.SizeDelta = new Vector2(size);
    }
}
