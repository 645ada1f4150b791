using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's pin beside the current level, and where it stands.</summary>
public sealed partial class PlayerPin : Component
{
    private const float EventScale = 1.3f;

    /// <summary>Beside a level of an event, in units of the scene.</summary>
    private const float EventX = 0.35f, EventWideX = 0.9f, EventY = 0.1f;

    private const float EventPinX = 65, EventPinRim = 4, EventPinRise = 0.5f, EventPinTime = 0.3f, StraightUp = 30, ArrivalTime = 1;

    private BezierSpline? roadCurve;
    public float WalkDuration = 1.2f;
    public Ease EaseType = Ease.OutSine;

    [Names(NameOf.Sound)]
    public string LevelUnlockSound = "";

    /// <summary>The button that it was last sent to.</summary>
    public SceneObject? TargetButton { get; private set; }

    /// <summary>How far the pin stands aside where the window has room for it, and its usual height.</summary>
    private float aside, pinHeight;

    /// <summary>The place on the map of a tournament that it stands at, or walks to.</summary>
    private SceneObject? goal;

    /// <summary>The next level lies right above the pin's own.</summary>
    private bool goesStraightUp;

    public PinFlight? Flight { get; private set; }

    /// <summary>Marks a newly opened level.</summary>
    public SceneObject? LevelUnlockParticle;

    private static MapController? Map => MapController.Instance;

    private static bool IsTheme => Map != null && Map.State.IsTheme;

    protected override void OnCreate()
    {
        Flight = Object.Get<PinFlight>();
        if (Object.Find("Content") is { } pin) pinHeight = pin.AnchoredPosition.Y;
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += OnResized;
        if (IsOnTournamentMap()) SetEventScale();
        ShowCrown();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= OnResized;
        // It would burst anew where the last level was opened.
        if (LevelUnlockParticle != null) LevelUnlockParticle.SetActive(false);
    }

    /// <summary>The levels of a tournament are shown, not those of a theme.</summary>
    public bool IsOnTournamentMap() => IsTournament && !IsTheme;

    // ---- Where it stands ----

    /// <summary>Walks to a button.</summary>
    public void WalkTo(SceneObject? target)
    {
        if (target == null) return;
        TargetButton = target;
        if (Flight != null) Flight.MoveTo(target, false);
        FaceButton(target);
    }

    /// <summary>The way to a newly opened level, with its end, which is heard and seen.</summary>
    public IEnumerator<Wait> Arrive()
    {
        yield return Wait.Seconds(PinFlight.WalkDelay + PinFlight.WalkTime);
        Object.PlaySound(LevelUnlockSound);
        StartRoutine(MarkNewLevel(TargetButton, true));
        // The next window would hide it.
        yield return Wait.Seconds(ArrivalTime);
    }

    /// <summary>Stands beside a button at once.</summary>
    public void Place(SceneObject target)
    {
        TargetButton = target;
        if (Flight != null) Flight.MoveTo(target, true);
        FaceButton(target);
    }

    /// <summary>The next way begins beside this button. It does so in the same frame, so no way leads here.</summary>
    internal void BeginAt(SceneObject button)
    {
        if (Flight != null) Object.LocalPosition = Flight.PlaceBeside(button);
    }

    public bool StandsAt(SceneObject button) => Flight != null && Vector3.Distance(Object.LocalPosition, Flight.PlaceBeside(button)) < 1;

    /// <summary>It stands at this level now, so that it can walk on from there.</summary>
    public bool IsBeside(int level) => Object.Parent is { } levels && levels.Find($"Level-{level}") is { } button && StandsAt(button);

    public void OnProgress(float progress)
    {
        if (UserProfile.PlayedEventName == UserProfile.CurrentTheme && roadCurve != null) Object.Position = roadCurve.GetPoint(progress);
    }

    public void OnComplete()
    {
    }

    /// <summary>Place at a level of an event. On the map of a tournament only the pin itself stands aside; upright windows have less room.</summary>
    /// <param name="besideUpright">Stands aside in an upright window, too.</param>
    internal Vector3 BesideEventLevel(bool besideUpright) =>
        new(IsOnTournamentMap() ? 0 : OrientationDetector.IsLandscape ? EventWideX : besideUpright ? EventX : 0, EventY, 0);

    /// <summary>On the map of a tournament the pin leaves the side free to which the road goes on: the next number can be read.</summary>
    /// <param name="level">The pin's own.</param>
    /// <param name="time">How long the way there takes.</param>
    internal void LeaveRoadFree(SceneObject level, float time = EventPinTime)
    {
        if (!IsOnTournamentMap()) return;
        var next = FindButton(MapRoad.NumberOf(level) + 1) is { } ahead ? ahead : Treasure();
        if (next == null) return;
        var way = next.LocalPosition.X - level.LocalPosition.X;
        goesStraightUp = MathF.Abs(way) < StraightUp;
        MovePinAside(level, way > 0 ? -EventPinX : EventPinX, time);
    }

    private void MovePinAside(SceneObject place, float way, float time = EventPinTime)
    {
        (goal, aside) = (place, way);
        if (Object.Find("Content") is not { Rect: { } rect } pin) return;
        // In a narrow window the road turns near the edge. Without room beside the number the pin stands above it, or on its other side if the next one is there.
        var (view, half) = (Stage.Current.View, rect.Size.X / 2 + EventPinRim);
        // It may only be on its way there.
        var ahead = place.Position - Object.Position;
        var left = Object.ToLocal(new Vector3(view.ToWorld(Vector2.Zero), 0) - ahead).X + half;
        var right = Object.ToLocal(new Vector3(view.ToWorld(view.Pixels), 0) - ahead).X - half;
        if (goesStraightUp && (way < left || way > right)) way = -way;
        var x = Math.Max(left, Math.Min(right, way));
        pin.DoAnchorPos(new Vector2(x, pinHeight + Math.Abs(way - x) * EventPinRise), time).SetEase(Ease.OutSine);
    }

    /// <summary>A moment later the ground has its place in the new window.</summary>
    private void OnResized() => CallLater(nameof(FitPin), 0.1f);

    public void FitPin()
    {
        if (IsOnTournamentMap() && goal != null) MovePinAside(goal, aside);
    }

    public void OnOrientationChanged(int orientation)
    {
        if (UserProfile.PlayedEventName.Length > 0) CallLater(nameof(FollowOrientation), 0.5f);
    }

    public void FollowOrientation()
    {
        // As the event opens, the road and its pin are still there for a moment.
        var road = MapRoad.Instance;
        if (!IsOnTournamentMap() || (road != null && Object.Parent == road.LevelButtonRoot)) return;
        SetEventScale();
        if (Object.Parent is not { } levels || levels.Find($"Level-{UserProfile.LastUnlockedEventLevel}") is not { } button) return;
        Object.Position = button.Position;
        LeaveRoadFree(button);
    }

    public void FitScale()
    {
        if (IsOnTournamentMap()) SetEventScale();
    }

    public void FitPlaceAndScale()
    {
        if (!IsOnTournamentMap()) return;
        if (TargetButton != null && Map != null && Map.ShowsTournament) Object.Position = TargetButton.Position;
        FitScale();
    }

    /// <summary>The ground grows with the window, and the pin with it.</summary>
    private void SetEventScale() => Object.LocalScale = new Vector3(EventScale);

    /// <summary>The little tag points to the button.</summary>
    private void FaceButton(SceneObject button)
    {
        if (UserProfile.PlayedEventName.Length == 0 && Object.Find("Content/user-tag") is { } tag)
            tag.LocalScale = new Vector3(button.LocalPosition.X > 0 ? 1 : -1, 1, 1);
    }
}
