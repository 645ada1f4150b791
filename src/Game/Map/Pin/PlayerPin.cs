using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The pin with the player's face, which stands at their newest level on the map. This file moves it along the road; on
/// the maps of tournaments PlayerPin.Tournament.cs does.
/// </summary>
public sealed partial class PlayerPin : Component
{
    /// <summary>Seconds for which a newly opened level is celebrated before a window may hide it.</summary>
    private const float ArrivalTime = 1;

    /// <summary>Seconds until the celebration of a level of the road is over.</summary>
    private const float CelebrationTime = 2;

    /// <summary>How far above a level of the road the particles burst.</summary>
    private const float BurstHeight = 70;

    [Names(NameOf.Sound)]
    public string LevelUnlockSound = "";

    /// <summary>The level of the road or of a season that the pin was last sent to; null until then.</summary>
    public SceneObject? TargetButton { get; private set; }

    public PinFlight? Flight { get; private set; }

    /// <summary>Bursts over a level that has just opened.</summary>
    public SceneObject? LevelUnlockParticle;

    private static MapController? Map => MapController.Instance;

    private static bool IsSeason => Map != null && Map.State.IsSeason;

    /// <summary>The levels of a tournament are shown.</summary>
    private static bool IsOnTournamentMap => !LevelScreen.IsOrdinaryLevel;

    protected override void OnCreate()
    {
        Flight = Object.Get<PinFlight>();
        lean = new PinLean(Object);
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += OnResized;
        if (IsOnTournamentMap)
            SetTournamentScale();
        ShowCrown();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= OnResized;
        // It would burst anew where the last level was opened.
        if (LevelUnlockParticle != null)
            LevelUnlockParticle.SetActive(false);
    }

    // ---- Along the road ----

    public void WalkTo(SceneObject target) => Send(target, isAtOnce: false);

    /// <summary>Stands beside a button at once.</summary>
    public void Place(SceneObject target) => Send(target, isAtOnce: true);

    private void Send(SceneObject target, bool isAtOnce)
    {
        TargetButton = target;
        if (Flight != null)
            Flight.MoveTo(target, isAtOnce);
    }

    /// <summary>Waits until <see cref="WalkTo"/> has come to a newly opened level, and celebrates that level.</summary>
    public IEnumerator<Wait> Arrive()
    {
        yield return Wait.Seconds(PinFlight.WalkDelay + PinFlight.WalkTime);
        Object.PlaySound(LevelUnlockSound);
        StartRoutine(CelebrateNewLevel(TargetButton));
        yield return Wait.Seconds(ArrivalTime);
    }

    /// <summary>
    /// Puts the pin beside the button from which the next way begins. <see cref="Place"/> would take until the next
    /// frame.
    /// </summary>
    internal void BeginAt(SceneObject button)
    {
        if (Flight != null)
            Object.LocalPosition = Flight.PlaceBeside(button);
    }

    public bool StandsAt(SceneObject button) =>
        Flight != null && Vector3.Distance(Object.LocalPosition, Flight.PlaceBeside(button)) < 1;

    public bool IsBeside(int level) => FindButton(level) is { } button && StandsAt(button);

    private SceneObject? FindButton(int level) => Object.Parent is { } levels ? levels.Find($"Level-{level}") : null;

    // ---- Newly opened levels ----

    /// <summary>Lets particles burst over a level that has just opened, and shows its number.</summary>
    public IEnumerator<Wait> CelebrateNewLevel(SceneObject? button)
    {
        if (IsSeason || IsOnTournamentMap)
        {
            yield return StartRoutine(CelebrateNewEventLevel(button));
            yield break;
        }

        if (LevelUnlockParticle != null)
        {
            BurstOver(button);
            LevelUnlockParticle.LocalPosition += new Vector3(0, BurstHeight, 0);
        }

        if (button != null)
            button.ShowPart("txt-level", true);
        yield return Wait.Seconds(CelebrationTime);
    }

    private void BurstOver(SceneObject? level)
    {
        if (level != null)
            LevelUnlockParticle!.Position = level.Position with { Z = 0 };
        // Particles burst as they are switched on.
        LevelUnlockParticle!.SetActive(false);
        LevelUnlockParticle.SetActive(true);
    }
}
