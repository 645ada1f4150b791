namespace Pelloria.Engine;

/// <summary>
/// A part of the engine or the game that lives as long as a stage and has its turn in every step, such as tweens or
/// layout. One of each type; made on first use by <see cref="Stage.Service{T}"/>.
/// </summary>
public abstract class StageService
{
    public Stage Stage { get; internal set; } = null!;

    /// <summary>The service has been made, within the call that asked for it.</summary>
    protected internal virtual void OnAttach() { }

    /// <summary>Input events, before the per-frame calls.</summary>
    protected internal virtual void OnInput() { }

    /// <summary>Tweens and animations, after the routines.</summary>
    protected internal virtual void OnMotion() { }

    /// <summary>The last turn of services in a step, after tweens and animations.</summary>
    protected internal virtual void OnLayout() { }

    /// <summary>
    /// True when the player leaves, and false when the player is back, as in <see cref="Component.OnPause"/>. No steps
    /// run in between.
    /// </summary>
    protected internal virtual void OnPause(bool paused) { }

    /// <summary>The stage ends. Its objects are still there.</summary>
    protected internal virtual void OnEnd() { }
}
