using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map of a tournament or a season, which takes the place of the road: shows its levels, and fits them to the
/// window when that is turned.
/// </summary>
public sealed class EventMap : MapListener
{
    /// <summary>Seconds after a turn of the window until its parts have their new places.</summary>
    private const float TurnDelay = 0.2f;

    private EventMapScroll Scroll => Object.Require<EventMapScroll>();

    private EventLevelPainter Painter => Object.Require<EventLevelPainter>();

    /// <summary>Draws the levels, and brings the player's level of a tournament into view.</summary>
    internal void ShowLevels()
    {
        // The player may have gone back to the road meanwhile.
        if (UserProfile.PlayedEventName.Length == 0)
            return;
        Painter.Draw();
        if (Map.ShowsTournament)
            Scroll.ScrollToPlayer();
    }

    protected override void Listen() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void StopListening() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    private void OnOrientationChanged(Orientation orientation) => CallLater(nameof(FitToWindow), TurnDelay);

    public void FitToWindow()
    {
        // The map of a season is as large in every window, and has no ring.
        if (!Map.ShowsTournament)
            return;
        Scroll.Stop();
        Map.GroundLoader.FitWidth();
        Scroll.ScrollToPlayer();
        EventLevelRing.FollowCurrentLevel();
    }
}
