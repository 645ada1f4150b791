using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the number of the next level readable on the map of a tournament. There the player's pin stands above its own
/// level, leans to the side that the road does not take, and never leaves the window.
/// </summary>
public partial class PlayerPin
{
    /// <summary>The ground of a tournament grows with the window, and the pin with it.</summary>
    private const float TournamentScale = 1.3f;

    /// <summary>How far the pin leans aside, and how much room it keeps to the edge of the window.</summary>
    private const float LeanWidth = 65,
        Rim = 4;

    /// <summary>How much the pin rises for each unit that it cannot lean as it should.</summary>
    private const float RiseForWidth = 0.5f;

    /// <summary>A next level that lies less than this to the side is right above the pin's own.</summary>
    private const float StraightUp = 30;

    private const float LeanTime = 0.3f;

    /// <summary>Height of the pin's picture as long as there is room beside the number.</summary>
    private float usualHeight;

    /// <summary>
    /// The level button, or the treasure, at which the pin stands or to which it walks; null outside of tournaments.
    /// </summary>
    private SceneObject? standsAt;

    /// <summary>
    /// How far the pin would lean if the window had room for it: to the left below 0, to the right above.
    /// </summary>
    private float wantedLean;

    /// <summary>The next level lies right above the pin's own, so it can lean to either side.</summary>
    private bool isNextLevelAbove;

    /// <param name="level">The pin's own level.</param>
    /// <param name="time">Seconds that the way there takes.</param>
    internal void LeanAwayFromRoad(SceneObject level, float time = LeanTime)
    {
        if (!IsOnTournamentMap())
            return;
        var next = FindButton(MapRoad.NumberOf(level) + 1) is { } ahead ? ahead : TreasurePlace;
        if (next == null)
            return;
        var wayToRight = next.LocalPosition.X - level.LocalPosition.X;
        isNextLevelAbove = MathF.Abs(wayToRight) < StraightUp;
        Lean(level, wayToRight > 0 ? -LeanWidth : LeanWidth, time);
    }

    /// <param name="place">Where the pin stands, or will stand when it has come.</param>
    /// <param name="lean">As <see cref="wantedLean"/>.</param>
    private void Lean(SceneObject place, float lean, float time = LeanTime)
    {
        (standsAt, wantedLean) = (place, lean);
        if (Object.Find("Content") is not { Rect: { } rect } pin)
            return;
        var (farthestLeft, farthestRight) = RoomAt(place, rect.Size.X / 2 + Rim);
        var hasRoom = lean >= farthestLeft && lean <= farthestRight;
        if (isNextLevelAbove && !hasRoom)
            lean = -lean;

        // In a narrow window the road turns near the edge. Where the pin cannot lean as far as it should, it stands
        // higher.
        var possibleLean = Math.Max(farthestLeft, Math.Min(farthestRight, lean));
        var rise = Math.Abs(lean - possibleLean) * RiseForWidth;
        pin.DoAnchorPos(new Vector2(possibleLean, usualHeight + rise), time).SetEase(Ease.OutSine);
    }

    /// <summary>How far the pin can lean to either side without being cut off by the window.</summary>
    /// <param name="halfWidth">Of the pin with its rim.</param>
    private (float Left, float Right) RoomAt(SceneObject place, float halfWidth)
    {
        var view = Stage.Current.View;
        // The pin may still be on its way. The window's edges are measured as they will lie from there.
        var wayToGo = place.Position - Object.Position;
        var leftEdge = new Vector3(view.ToWorld(Vector2.Zero), 0) - wayToGo;
        var rightEdge = new Vector3(view.ToWorld(view.Pixels), 0) - wayToGo;
        return (Object.ToLocal(leftEdge).X + halfWidth, Object.ToLocal(rightEdge).X - halfWidth);
    }

    // ---- When the window changes ----

    /// <summary>A moment later the ground has its place in the new window.</summary>
    private void OnResized() => CallLater(nameof(FitPin), 0.1f);

    public void FitPin()
    {
        if (IsOnTournamentMap() && standsAt != null)
            Lean(standsAt, wantedLean);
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
        if (!IsOnTournamentMap() || (road != null && Object.Parent == road.LevelButtonRoot))
            return;
        SetTournamentScale();
        if (FindButton(UserProfile.LastUnlockedEventLevel) is not { } button)
            return;
        Object.Position = button.Position;
        LeanAwayFromRoad(button);
    }

    private void SetTournamentScale() => Object.LocalScale = new Vector3(TournamentScale);

    // ---- Nothing in this edition calls these ----

    public void FitScale()
    {
        if (IsOnTournamentMap())
            SetTournamentScale();
    }

    public void FitPlaceAndScale()
    {
        if (!IsOnTournamentMap())
            return;
        if (TargetButton != null && Map != null && Map.ShowsTournament)
            Object.Position = TargetButton.Position;
        FitScale();
    }
}
