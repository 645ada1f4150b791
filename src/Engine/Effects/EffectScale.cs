namespace Pelloria.Engine;

/// <summary>
/// Marks the object whose units effects are made for: the board of a level. Effects then have the size that they would
/// have on it, also where they hang below the interface or below their pool.
/// </summary>
public sealed class EffectScale : Component
{
    /// <summary>
    /// World size of a board unit on the usual screen, for places without a board: there it is 88 units of the
    /// interface, of which 1136 fill the 6 world units that the window is high.
    /// </summary>
    internal const float Default = 88 * 6f / 1136;

    protected override void OnEnable() => Stage.Current.Service<EffectService>().Scale = this;

    protected override void OnDisable()
    {
        var service = Stage.Current.Service<EffectService>();
        if (ReferenceEquals(service.Scale, this))
            service.Scale = null;
    }
}
