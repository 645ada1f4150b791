using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A tween stored with its object, also in templates, and run by its text id: "0" opens a window, "1" closes it.
/// See <see cref="Tween.RestartAll"/>. It remembers where it started; <see cref="Rebuild"/> after changing the values.
/// </summary>
public sealed class PreparedTween : Component
{
    private TweenHandle? handle;

    public string Id { get; set; } = "";

    public TweenKind Kind { get; set; } = TweenKind.Scale;

    /// <summary>Where a movement leads, the new scale, or the strength of a punch.</summary>
    public Vector3 To { get; set; } = Vector3.One;

    /// <summary>The new angle or opacity, for <see cref="TweenKind.Turn"/> and <see cref="TweenKind.Fade"/>.</summary>
    public float Amount { get; set; } = 1;

    public float Time { get; set; } = 0.3f;

    public float Delay { get; set; }

    public Ease Ease { get; set; } = Ease.OutQuad;

    /// <summary>Points such as "0:0 0.6:1.2 1:1"; when set, used instead of the ease.</summary>
    public string Curve { get; set; } = "";

    /// <summary>-1 runs without end.</summary>
    public int Loops { get; set; } = 1;

    public LoopKind LoopKind { get; set; } = LoopKind.Restart;

    public bool IsRelative { get; set; }

    /// <summary>Runs from the given value to the present one.</summary>
    public bool IsFrom { get; set; }

    public bool WholeTurn { get; set; }

    public bool IgnoreTimeScale { get; set; }

    /// <summary>Runs whenever the object is shown.</summary>
    public bool AutoPlay { get; set; }

    /// <summary>Method called on the object's components at the end.</summary>
    [Names(NameOf.Method)]
    public string OnComplete { get; set; } = "";

    protected override void OnEnable()
    {
        if (AutoPlay)
            Restart();
    }

    /// <summary>Puts the value back to the start and runs.</summary>
    public void Restart()
    {
        if (handle is null)
            handle = Build();
        else
            handle.Restart();
    }

    public void Stop() => handle?.Kill();

    /// <summary>The next run starts from the present value and takes the changed settings.</summary>
    public void Rebuild()
    {
        Stop();
        handle = null;
    }

    private TweenHandle? Build()
    {
        var tween = StartTween();
        if (tween is null)
            return null;
        tween
            .SetDelay(Delay)
            .SetEase(Ease)
            .SetLoops(Loops, LoopKind)
            .SetId(Id)
            .SetIgnoreTimeScale(IgnoreTimeScale)
            .SetRelative(IsRelative);
        if (Curve.Length > 0)
        {
            if (Engine.Curve.TryParse(Curve, out var curve))
                tween.SetEase(curve!);
            else
                Log.WarnOnce($"\"{Curve}\" is no curve on {Object.Path}");
        }

        if (IsFrom)
            tween.From();
        if (OnComplete.Length > 0)
            tween.OnComplete(() => Object.Call(OnComplete));
        return tween;
    }

    private TweenHandle? StartTween() =>
        Kind switch
        {
            TweenKind.LocalMove => Object.DoLocalMove(To, Time),
            TweenKind.AnchorMove => Object.DoAnchorPos(new Vector2(To.X, To.Y), Time),
            TweenKind.Scale => Object.DoScale(To, Time),
            TweenKind.Turn => Object.DoLocalRotate(Amount, Time, WholeTurn),
            TweenKind.PunchScale => Object.DoPunchScale(To, Time),
            TweenKind.PunchTurn => Object.DoPunchRotation(To, Time),
            _ => StartFade(),
        };

    /// <summary>Fades whatever the object has: a group, a picture or a text.</summary>
    private TweenHandle? StartFade()
    {
        if (Object.Get<GroupAlpha>() is { } group)
            return group.DoFade(Amount, Time);
        if (Object.Get<Visual>() is { } faded)
            return faded.DoFade(Amount, Time);
        Log.WarnOnce($"Nothing to {Kind} on {Object.Path}");
        return null;
    }
}
