using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets three sweets come out from behind the girl who cheers above a won level. They bob up and down beside her.
/// </summary>
public sealed class BobbingSweets : Component
{
    /// <summary>Behind the girl, as the template places them.</summary>
    private const float HiddenHeight = -108.3f;

    /// <summary>
    /// Seconds from the start until the sweets come out, and for how long they do. They bob once they are out.
    /// </summary>
    private const float OutDelay = 0.2f,
        OutTime = 0.35f,
        BobDelay = OutDelay + OutTime + 0.05f;

    private static readonly (string Name, Vector2 Place)[] Sweets =
    [
        ("object1", new(-180, -200)),
        ("object2", new(-180, -70)),
        ("object3", new(200, -70)),
    ];

    /// <summary>How far a sweet may bob. One of them is drawn for each sweet, as is the direction.</summary>
    public int[] BobHeights = [7];

    /// <summary>Which way a sweet may bob first: 1 is up.</summary>
    public int[] BobDirections = [-1, 1];

    protected override void OnEnable()
    {
        CallLater(nameof(PopOut), OutDelay);
        CallLater(nameof(Bob), BobDelay);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        Tween.Stop(Object, withChildren: true);
        foreach (var (sweet, _) in PlacedSweets())
            sweet.LocalPosition = new Vector3(0, HiddenHeight, sweet.LocalPosition.Z);
    }

    public void PopOut()
    {
        foreach (var (sweet, place) in PlacedSweets())
            sweet.DoLocalMove(place, OutTime).SetEase(Ease.OutBack);
    }

    public void Bob()
    {
        Tween.Stop(Object, withChildren: true);
        foreach (var (sweet, place) in PlacedSweets())
        {
            sweet.LocalPosition = new Vector3(place, sweet.LocalPosition.Z);
            var turningHeight = place.Y + Chance.Pick(BobHeights) * Chance.Pick(BobDirections);
            // A little different for each sweet, so that they don't bob in step.
            var time = Chance.Range(0.9f, 1.1f);
            sweet.DoLocalMoveY(turningHeight, time).SetEase(Ease.InOutSine).LoopForever(LoopKind.PingPong);
        }
    }

    private IEnumerable<(SceneObject Sweet, Vector2 Place)> PlacedSweets()
    {
        foreach (var (name, place) in Sweets)
            if (Object.Find(name) is { } sweet)
                yield return (sweet, place);
    }
}
