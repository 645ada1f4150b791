namespace Pelloria.Engine;

/// <summary>
/// Marks the object whose units effects are made for: the board of a level. Effects then have the size that they would
/// have on it, also where they hang below the interface or below their pool.
/// </summary>
public sealed class EffectScale : Component
{
    /// <summary>
    /// About a board unit on the usual screen, in units of the interface: large boards have 83, and small ones 98.
    /// </summary>
    private const float BoardUnit = 88;

    /// <summary>The height of the usual screen, in units of the interface and in those of the world.</summary>
    private const float InterfaceHeight = 1136,
        WorldHeight = 6;

    /// <summary>World size of a board unit on the usual screen, for places without a board.</summary>
    internal const float Default = BoardUnit * WorldHeight / InterfaceHeight;

    protected override void OnEnable() => Stage.Current.Service<EffectService>().Scale = this;

    protected override void OnDisable()
    {
        var service = Stage.Current.Service<EffectService>();
        if (ReferenceEquals(service.Scale, this))
            service.Scale = null;
    }
}
