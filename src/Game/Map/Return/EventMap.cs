using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map of a tournament or a season, which takes the place of the road: shows its levels, and fits them to the
/// window when that changes.
/// </summary>
public sealed class EventMap : MapListener
{
    /// <summary>
    /// Seconds after the last change of the window until the map fits itself to it. By then its parts have their new
    /// places, and the player's hand rests.
    /// </summary>
    private const float ChangeDelay = 0.2f;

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

    protected override void Listen()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += OnWindowChanged;
    }

    protected override void StopListening()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= OnWindowChanged;
    }

    private void OnOrientationChanged(Orientation orientation) => OnWindowChanged();

    private void OnWindowChanged()
    {
        // This can't wait: a narrow ground would show its edges while the player drags the window wider.
        if (Map.ShowsTournament)
            Map.GroundLoader.FitWidth();
        CancelCalls(nameof(FitToWindow));
        CallLater(nameof(FitToWindow), ChangeDelay);
    }

    public void FitToWindow()
    {
        // The map of a season is as large in every window, and has no ring.
        if (!Map.ShowsTournament)
            return;
        Scroll.Stop();
        Scroll.ScrollToPlayer();
        EventLevelRing.FollowCurrentLevel();
    }
}
