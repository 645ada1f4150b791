namespace Pelloria.Engine;

/// <summary>What can be set on a tween until its first step; each call gives the tween back for the next one.</summary>
public sealed partial class TweenHandle
{
    public TweenHandle SetDelay(float seconds)
    {
        time.SetDelay(seconds);
        return this;
    }

    public TweenHandle SetEase(Ease value)
    {
        easing.Ease = value;
        easing.Curve = null;
        return this;
    }

    public TweenHandle SetEase(Curve value)
    {
        easing.Curve = value;
        return this;
    }

    /// <summary>Runs several times; -1 without end.</summary>
    public TweenHandle SetLoops(int count, LoopKind kind)
    {
        time.Loops = count < 0 ? -1 : Math.Max(count, 1);
        easing.LoopKind = kind;
        return this;
    }

    public TweenHandle LoopForever(LoopKind kind = LoopKind.Restart) => SetLoops(-1, kind);

    public TweenHandle SetId(string id)
    {
        Id = id;
        return this;
    }

    /// <summary>Whether the tween goes on at its usual speed when game time is slowed down or stands still.</summary>
    public TweenHandle SetIgnoreTimeScale(bool ignoreTimeScale)
    {
        IgnoresTimeScale = ignoreTimeScale;
        return this;
    }

    /// <summary>The given value is a difference from the present one.</summary>
    public TweenHandle SetRelative(bool value = true)
    {
        if (Property is { } property)
            property.IsRelative = value;
        return this;
    }

    /// <summary>
    /// Jumps to the given value now and runs back to the present one. If the value is relative, that has to be said
    /// before, with <see cref="SetRelative"/>.
    /// </summary>
    public TweenHandle From()
    {
        // Punches and shakes end where they begin, so they have no other direction.
        if (Property is not { } property || Jolt is not null || owner is null or { IsDestroyed: true })
            return this;
        property.Reverse();
        property.WriteStart();
        return this;
    }

    // Each setter replaces what was set before, so that restarted tweens do not collect listeners.

    public TweenHandle OnStart(Action action)
    {
        callbacks.OnStart = action;
        return this;
    }

    /// <summary>After every step once the delay is over, even if a newer tween moves the object by now.</summary>
    public TweenHandle OnStep(Action action)
    {
        callbacks.OnStep = action;
        return this;
    }

    public TweenHandle OnComplete(Action action)
    {
        callbacks.OnComplete = action;
        return this;
    }

    /// <summary>Sets all at once, for the tweens of <see cref="Tween"/> with their named parameters.</summary>
    internal TweenHandle ApplyArgs(TweenArgs value)
    {
        callbacks.Args = value;
        easing.Ease = value.Ease;
        if (value.Delay > 0)
            SetDelay(value.Delay);
        if (value.Speed is { } unitsASecond && value.Time is null)
            speed = unitsASecond;
        IgnoresTimeScale = value.IgnoreTimeScale;
        return this;
    }
}
