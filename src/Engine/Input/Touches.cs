namespace Pelloria.Engine;

/// <summary>
/// What the player does outside buttons and other interface elements. One press is one event, finger or mouse.
/// Listeners end with the stage.
/// </summary>
public static class Touches
{
    private static InputService Input => Stage.Current.Service<InputService>();

    public static event Action<Touch>? Down
    {
        add => Input.Down += value;
        remove => WhileRunning(input => input.Down -= value);
    }

    public static event Action<Touch>? Moved
    {
        add => Input.Moved += value;
        remove => WhileRunning(input => input.Moved -= value);
    }

    public static event Action<Touch>? Up
    {
        add => Input.Up += value;
        remove => WhileRunning(input => input.Up -= value);
    }

    /// <summary>The wheel with the control key: above 0 zooms in, below 0 zooms out.</summary>
    public static event Action<float>? Zoomed
    {
        add => Input.Zoomed += value;
        remove => WhileRunning(input => input.Zoomed -= value);
    }

    /// <summary>Escape, or the back key of a device.</summary>
    public static event Action? BackPressed
    {
        add => Input.BackPressed += value;
        remove => WhileRunning(input => input.BackPressed -= value);
    }

    /// <summary>All that are down right now, those on buttons included, in the order in which they came.</summary>
    public static IReadOnlyList<Touch> Held => Input.Held;

    /// <summary>
    /// Components may also stop listening after the stage has ended, when nothing is left to be done.
    /// </summary>
    private static void WhileRunning(Action<InputService> action)
    {
        if (Stage.CurrentOrNone is { } stage)
            action(stage.Service<InputService>());
    }
}
