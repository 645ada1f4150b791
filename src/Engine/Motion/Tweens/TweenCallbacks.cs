namespace Pelloria.Engine;

/// <summary>What a tween calls: actions, and methods that are named in its parameters.</summary>
internal sealed class TweenCallbacks(TweenHandle tween)
{
    internal Action? OnStart { get; set; }

    internal Action? OnStep { get; set; }

    internal Action? OnComplete { get; set; }

    /// <summary>The parameters of a tween that was made by <see cref="Tween"/>; none for chained ones.</summary>
    internal TweenArgs? Args { get; set; }

    internal void RaiseStart() => Call(OnStart, method: null, "start");

    internal void RaiseStep() => Call(OnStep, Args?.OnUpdate, "step");

    internal void RaiseComplete() =>
        Call(OnComplete, Args?.OnComplete, "completion", Args?.OnCompleteTarget, Args?.OnCompleteArgument);

    /// <summary>Calls back by both ways of writing: an action, and a method by its name.</summary>
    /// <param name="what">Has happened, for log lines.</param>
    /// <param name="target">Has the method; none for the moved object.</param>
    private void Call(Action? action, string? method, string what, SceneObject? target = null, object? argument = null)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"Tween {what} on {tween.Object?.Path ?? tween.Id}");
        }

        if (method is null)
            return;
        // "is null" if none was named. One that is gone is only "== null": the moved object must not take its place.
        var on = target is null ? tween.Object : target;
        if (on == null)
            return;
        if (!on!.Call(method, argument))
            Log.WarnOnce($"No component of {on.Path} has the method \"{method}\" for the {what} of a tween");
    }
}
