using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A bee on the map. It bobs in the air, and every few seconds darts to the next of its places, and at last home again.
/// </summary>
public sealed class MapBee : Component
{
    /// <summary>Units of the scene in a second, as the bee darts.</summary>
    private const float Speed = 10;

    /// <summary>How high it bobs, and the seconds that takes.</summary>
    private const float Bob = 0.2f,
        BobTime = 1.5f;

    /// <summary>
    /// Seconds at home, at each of the other places with the way there, and the least that any way takes.
    /// </summary>
    private const float HomePause = 3,
        Pause = 2,
        MinFlightTime = 0.2f;

    /// <summary>The bee is heard so many seconds before it darts off.</summary>
    private const float SoundLead = 0.5f;

    /// <summary>The places that it visits.</summary>
    public SceneObject[] Points = [];

    /// <summary>Its home: where the template puts it.</summary>
    public Vector3 StartPosition;

    private TweenHandle? bob;

    protected override void OnCreate()
    {
        if (StartPosition == Vector3.Zero)
            StartPosition = Object.LocalPosition;
    }

    protected override void OnEnable()
    {
        Tween.Stop(Object);
        CancelCalls();
        Object.LocalPosition = StartPosition;
        BobAbove(StartPosition.Y);
        StartRoutine(nameof(FlyAround));
    }

    public IEnumerator<Wait> FlyAround()
    {
        yield return Wait.Seconds(HomePause - SoundLead);
        while (true)
        {
            foreach (var (place, pause) in Stops)
            {
                PlayAudio();
                yield return Wait.Seconds(SoundLead);
                MoveTo(place);
                yield return Wait.Seconds(pause - SoundLead);
            }
        }
    }

    /// <summary>All places of one round, and how long the bee stays at each, with the way there.</summary>
    private IEnumerable<(Vector3 Place, float Pause)> Stops =>
        [.. Points.Select(point => (point.LocalPosition, Pause)), (StartPosition, MinFlightTime + HomePause)];

    private void MoveTo(Vector3 place)
    {
        bob?.Kill();
        var (start, end) = (Flat(Object.LocalPosition), Flat(place));
        // Its picture looks to the left, and is mirrored on the way to the right.
        var side = end.X < start.X ? 1 : -1;
        Object.LocalScale = Object.LocalScale with { X = MathF.Abs(Object.LocalScale.X) * side };
        var time = MathF.Max(Vector2.Distance(end, start) / Speed, MinFlightTime);
        Object.DoLocalMove(end, time).SetEase(Ease.OutSine).OnComplete(() => BobAbove(end.Y));
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private void BobAbove(float height) =>
        bob = Object.DoLocalMoveY(height + Bob, BobTime).SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);

    public void PlayAudio()
    {
        // Nobody wants to hear a bee that is three hundred levels away, or while a window covers the map.
        if (
            Object.Get<InView>() is { IsVisible: false }
            || (MapController.Instance != null && !MapController.IsMapOnTop)
        )
            return;
        if (Object.GetSoundSource() is { } source)
            source.PlaySound(source.Clip);
    }
}
