using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the player's pin to the map of a tournament, also when the window changes: it has another size there, and leans
/// aside, so that the number of the next level can be read.
/// </summary>
public sealed class TournamentPinLayout : Component
{
    /// <summary>The ground of a tournament grows with the window, and the pin with it.</summary>
    private const float TournamentScale = 1.3f;

    /// <summary>
    /// Seconds until the ground has its place in a window of another size, and in one that has been turned.
    /// </summary>
    private const float ResizeDelay = 0.1f,
        TurnDelay = 0.5f;

    /// <summary>Null until the pin has been shown.</summary>
    private PinLean? lean;

    private static MapController Map => MapController.Instance!;

    private PlayerPin Pin => Object.Require<PlayerPin>();

    protected override void OnCreate() => lean = new PinLean(Object);

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += OnResized;
        if (Map.ShowsTournament)
            SetTournamentScale();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= OnResized;
    }

    internal void SetTournamentScale() => Object.LocalScale = new Vector3(TournamentScale);

    /// <param name="level">The pin's own level.</param>
    /// <param name="time">Seconds that the way there takes.</param>
    internal void LeanAwayFromRoad(SceneObject level, float time = PinLean.DefaultTime)
    {
        if (!Map.ShowsTournament)
            return;
        var next = Pin.FindLevelButton(level.NumberInName() + 1) is { } ahead ? ahead : Pin.TreasurePlace;
        if (next != null)
            lean?.LeanAwayFrom(next, level, time);
    }

    internal void StandUpright(SceneObject treasure, float time) => lean?.StandUpright(treasure, time);

    // ---- When the window changes ----

    private void OnResized() => CallLater(nameof(LeanAgain), ResizeDelay);

    public void LeanAgain()
    {
        if (Map.ShowsTournament)
            lean?.Repeat();
    }

    private void OnOrientationChanged(Orientation orientation)
    {
        if (Map.ShowsTournament)
            CallLater(nameof(FollowOrientation), TurnDelay);
    }

    public void FollowOrientation()
    {
        if (!Map.ShowsTournament || IsPinOfRoad)
            return;
        SetTournamentScale();
        // After a lost level the pin is on its way from there to the first one.
        if (Map.TournamentWalk.StartsOverFrom > 0)
            return;
        if (Pin.FindLevelButton(EventLevels.LastUnlocked) is not { } button)
            return;
        Object.Position = button.Position;
        LeanAwayFromRoad(button);
    }

    /// <summary>As an event opens, the road and its own pin are still there for a moment.</summary>
    private bool IsPinOfRoad => MapRoad.Instance != null && Object.Parent == MapRoad.Instance.LevelButtonRoot;
}
