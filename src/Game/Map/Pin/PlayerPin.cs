using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The pin with the player's face, which stands at their newest level on the map. This moves it along the road; on the
/// maps of tournaments <see cref="TournamentPin"/> does.
/// </summary>
public sealed class PlayerPin : Component
{
    /// <summary>Seconds for which a newly opened level is celebrated before a window may hide it.</summary>
    private const float ArrivalTime = 1;

    [Names(NameOf.Sound)]
    public string LevelUnlockSound = "";

    /// <summary>The level of the road or of a season that the pin was last sent to; null until then.</summary>
    public SceneObject? TargetButton { get; private set; }

    public PinCrown Crown => Object.Require<PinCrown>();

    public TournamentPin InTournament => Object.Require<TournamentPin>();

    private PinFlight Flight => Object.Require<PinFlight>();

    // ---- Where levels are ----

    /// <returns>Null if this ground does not show the level.</returns>
    internal SceneObject? FindLevelButton(int level) => Object.Parent is { } levels ? levels.Find($"Level-{level}") : null;

    /// <summary>Null on the road: only the grounds of tournaments and seasons have it.</summary>
    internal SceneObject? TreasurePlace => Object.Parent is { } levels ? levels.Find("treasurePos") : null;

    public bool IsAt(SceneObject button) => Vector3.Distance(Object.LocalPosition, Flight.PlaceBeside(button)) < 1;

    // ---- Along the road ----

    /// <summary>
    /// Puts the pin beside the button from which <see cref="WalkTo"/> is to lead. <see cref="PlaceAt"/> would only do so
    /// in the next frame, when the walk has begun already.
    /// </summary>
    internal void StartFrom(SceneObject button) => Object.LocalPosition = Flight.PlaceBeside(button);

    public void WalkTo(SceneObject target) => Send(target, isAtOnce: false);

    /// <summary>Puts the pin beside a button, where it stays.</summary>
    public void PlaceAt(SceneObject target) => Send(target, isAtOnce: true);

    private void Send(SceneObject target, bool isAtOnce)
    {
        TargetButton = target;
        Flight.MoveTo(target, isAtOnce);
    }

    /// <summary>Waits until <see cref="WalkTo"/> has come to a newly opened level, and celebrates that level.</summary>
    public IEnumerator<Wait> WaitForArrival()
    {
        yield return Wait.Seconds(PinFlight.WalkDelay + PinFlight.WalkTime);
        Object.PlaySound(LevelUnlockSound);
        StartRoutine(Object.Require<PinCelebration>().Celebrate(TargetButton));
        yield return Wait.Seconds(ArrivalTime);
    }
}
