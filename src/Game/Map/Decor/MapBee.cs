using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A bee that bobs, and every few seconds darts to the next of its places and home again.</summary>
public sealed class MapBee : Component
{
    private const float Speed = 10, Bob = 0.2f, BobTime = 1.5f, FirstMove = 3, Pause = 2, HomeTime = 0.2f, Ahead = 0.5f;

    public SceneObject[] Points = [];
    public Vector3 StartPosition;

    private TweenHandle? bob;

    protected override void OnCreate()
    {
        if (StartPosition == Vector3.Zero) StartPosition = Object.LocalPosition;
    }

    protected override void OnEnable()
    {
        Tween.Stop(Object);
        CancelCalls();
        Object.LocalPosition = StartPosition;
        bob = Object.DoLocalMoveY(StartPosition.Y + Bob, BobTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
        StartRoutine(nameof(FlyAround));
    }

    public IEnumerator<Wait> FlyAround()
    {
        yield return Wait.Seconds(FirstMove - Ahead);
        while (true)
        {
            foreach (var point in Points)
            {
                PlayAudio();
                yield return Wait.Seconds(Ahead);
                MoveTo(point.LocalPosition);
                yield return Wait.Seconds(Pause - Ahead);
            }

            PlayAudio();
            yield return Wait.Seconds(Ahead);
            MoveTo(StartPosition);
            yield return Wait.Seconds(HomeTime + FirstMove - Ahead);
        }
    }

    private void MoveTo(Vector3 place)
    {
        bob?.Kill();
        Object.LocalScale = Object.LocalScale with { X = MathF.Abs(Object.LocalScale.X) * (place.X < Object.LocalPosition.X ? 1 : -1) };
        var way = Vector2.Distance(new Vector2(place.X, place.Y), new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y));
        Object.DoLocalMove(new Vector2(place.X, place.Y), MathF.Max(way / Speed, HomeTime)).SetEase(Ease.OutSine).OnComplete(() =>
            bob = Object.DoLocalMoveY(place.Y + Bob, BobTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong));
    }

    public void PlayAudio()
    {
        // The road is long: nobody wants to hear a bee from three hundred levels away, nor through a window.
        if (Object.Get<InView>() is { IsVisible: false } || (MapController.Instance != null && !MapController.IsMapOnTop)) return;
        if (Object.GetSoundSource() is { } source) source.PlaySound(source.Clip);
    }
}
