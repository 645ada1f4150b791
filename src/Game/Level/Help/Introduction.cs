using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the introductory level take one finger only. It is on the decoration of that level (the template "intro").
/// </summary>
public sealed class Introduction : Component
{
    /// <summary>Number of the introductory level. Null in this edition, whose road begins with a real one.</summary>
    public static int? Level { get; internal set; }

    private const float MultiTouchDelay = 0.5f;

    protected override void OnStart() => CallLater(nameof(SwitchOffMultiTouch), MultiTouchDelay);

    /// <summary>The map (<see cref="PinchZoom"/>) and the next board switch it on again.</summary>
    public void SwitchOffMultiTouch() => Stage.Current.Service<InputService>().MultiTouch = false;
}
