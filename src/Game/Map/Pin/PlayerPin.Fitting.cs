using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the player's pin to the map of a tournament, also when the window changes: it has another size there, and leans
/// aside, so that the number of the next level can be read.
/// </summary>
public partial class PlayerPin
{
    /// <summary>The ground of a tournament grows with the window, and the pin with it.</summary>
    private const float TournamentScale = 1.3f;

    /// <summary>Keeps the pin off the number of the next level.</summary>
    private PinLean? lean;

    /// <param name="level">The pin's own level.</param>
    /// <param name="time">Seconds that the way there takes.</param>
    internal void LeanAwayFromRoad(SceneObject level, float time = PinLean.UsualTime)
    {
        if (!IsOnTournamentMap)
            return;
        var next = FindButton(MapRoad.NumberOf(level) + 1) is { } ahead ? ahead : TreasurePlace;
        if (next != null)
            lean?.LeanAwayFrom(next, level, time);
    }

    // ---- When the window changes ----

    /// <summary>A moment later the ground has its place in the new window.</summary>
    private void OnResized() => CallLater(nameof(FitPin), 0.1f);

    public void FitPin()
    {
        if (IsOnTournamentMap)
            lean?.Repeat();
    }

    public void OnOrientationChanged(int orientation)
    {
        if (UserProfile.PlayedEventName.Length > 0)
            CallLater(nameof(FollowOrientation), 0.5f);
    }

    public void FollowOrientation()
    {
        // As the event opens, the road and its pin are still there for a moment.
        var road = MapRoad.Instance;
        if (!IsOnTournamentMap || (road != null && Object.Parent == road.LevelButtonRoot))
            return;
        SetTournamentScale();
        if (FindButton(EventLevels.LastUnlocked) is not { } button)
            return;
        Object.Position = button.Position;
        LeanAwayFromRoad(button);
    }

    private void SetTournamentScale() => Object.LocalScale = new Vector3(TournamentScale);

    // ---- Nothing in this edition calls these ----

    public void FitScale()
    {
        if (IsOnTournamentMap)
            SetTournamentScale();
    }

    public void FitPlaceAndScale()
    {
        if (!IsOnTournamentMap)
            return;
        if (FindButton(EventLevels.LastUnlocked) is { } button)
            Object.Position = button.Position;
        FitScale();
    }
}
