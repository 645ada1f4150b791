/*
 * Sends its object round its points and back home, bobbing between flights. OnEnable clears old
 * tweens and calls, puts the object home and starts the routine, which plays the sound half a
 * second before each MoveTo. The bob field holds the current bobbing tween: MoveTo kills it, and
 * the end of the flight starts a new one at the height reached.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A bee that bobs, and every few seconds darts to the next of its places and home again.</summary>
public sealed class s_bee : Component
{
    private const float Speed = 10, Bob = 0.2f, BobTime = 1.5f, FirstMove = 3, Pause = 2, HomeTime = 0.2f, Ahead = 0.5f;

    public SceneObject[] points = [];
    public Vector3 startPosition;

    private TweenHandle? bob;

    protected override void OnCreate()
    {
        // A start of zero counts as unset and is replaced by the place at creation.
        if (startPosition == Vector3.Zero) startPosition = Object.LocalPosition;
    }

    protected override void OnEnable()
    {
        Tween.Stop(Object);
        CancelCalls();
        Object.LocalPosition = startPosition;
        bob = Object.DoLocalMoveY(startPosition.Y + Bob, BobTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
        StartRoutine(nameof(StartBeeAnimation));
    }

    public IEnumerator<Wait> StartBeeAnimation()
    {
        // The sound's lead is taken off the wait, so the first flight begins 2.5 + 0.5 = 3 seconds
        // after enabling.
        yield return Wait.Seconds(FirstMove - Ahead);
        while (true)
        {
            foreach (var point in points)
            {
                PlayAudio();
                yield return Wait.Seconds(Ahead);
                MoveTo(point.LocalPosition);
                yield return Wait.Seconds(Pause - Ahead);
            }

            PlayAudio();
            yield return Wait.Seconds(Ahead);
            MoveTo(startPosition);
            // 0.2 + 3 - 0.5 = 2.7 seconds here and the lead of 0.5 make 3.2 from the flight home
            // to the next one.
            yield return Wait.Seconds(HomeTime + FirstMove - Ahead);
        }
    }

    private void MoveTo(Vector3 place)
    {
        // The endless bob also drives Y and would work against the flight.
        bob?.Kill();
        // X is positive on the way left and negative otherwise; Abs drops the sign that the last
        // flight left.
        Object.LocalScale = Object.LocalScale with { X = MathF.Abs(Object.LocalScale.X) * (place.X < Object.LocalPosition.X ? 1 : -1) };
        var way = Vector2.Distance(new Vector2(place.X, place.Y), new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y));
        // A way of 15 units takes 1.5 seconds; one of 1 unit would take 0.1 and is stretched to
        // 0.2.
        Object.DoLocalMove(new Vector2(place.X, place.Y), MathF.Max(way / Speed, HomeTime)).SetEase(Ease.OutSine).OnComplete(() =>
            bob = Object.DoLocalMoveY(place.Y + Bob, BobTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong));
    }

    public void PlayAudio()
    {
        // The road is long: nobody wants to hear a bee from three hundred levels away, nor through a window.
        if (Object.Get<InView>() is { IsVisible: false } || (EpisodeScreenManager.instance != null && !EpisodeScreenManager.IsMapOnTop)) return;
        if (Object.audioSource() is { } source) source.audio_playOneShot(source.Clip);
    }
}
