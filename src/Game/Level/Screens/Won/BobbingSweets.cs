/*
 * Enabling the object schedules two steps: the sweets slide out to their places, then swing up and
 * down without end. Disabling it cancels pending calls and puts the sweets back at the hidden
 * height, from which the next enabling slides them out again.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Three sweets come out from behind the girl and bob beside her.</summary>
public sealed class BobbingSweets : Component
{
    private const float HiddenHeight = -108.3f, OutTime = 0.35f;

    private static readonly (string Name, Vector2 Place)[] Sweets = [("object1", new(-180, -200)), ("object2", new(-180, -70)), ("object3", new(200, -70))];

    /// <summary>How far they bob, and which way first.</summary>
    public int[] BobHeights = [7], BobDirections = [-1, 1];

    protected override void OnEnable()
    {
        CallLater(nameof(ComeOut), 0.2f);
        // Must come after the slide has ended: that starts at 0.2 and takes 0.35 seconds, so it is
        // over at 0.55.
        CallLater(nameof(Bob), 0.6f);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        Tween.Stop(Object, true);
        foreach (var (sweet, _) in Found()) sweet.LocalPosition = new Vector3(0, HiddenHeight, sweet.LocalPosition.Z);
    }

    public void ComeOut()
    {
        foreach (var (sweet, place) in Found()) sweet.DoLocalMove(place, OutTime).SetEase(Ease.OutBack);
    }

    public void Bob()
    {
        Tween.Stop(Object, true);
        foreach (var (sweet, place) in Found())
        {
            sweet.LocalPosition = new Vector3(place, sweet.LocalPosition.Z);
            // A height of 7 and direction -1 swing a sweet between -70 and -77. Each draws its own
            // duration, so they don't move in step.
            sweet.DoLocalMoveY(place.Y + Chance.Pick(BobHeights) * Chance.Pick(BobDirections), Chance.Range(0.9f, 1.1f)).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.PingPong);
        }
    }

    private IEnumerable<(SceneObject Sweet, Vector2 Place)> Found()
    {
        // A sweet whose name isn't found is left out; the others still move.
        foreach (var (name, place) in Sweets)
            if (Object.Find(name) is { } sweet) yield return (sweet, place);
    }
}
