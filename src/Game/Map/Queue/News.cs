namespace Pelloria.Game;

/// <summary>
/// Something that waits for the map. Its event says when it is due, <see cref="MapNews.All"/> in which order.
/// </summary>
/// <param name="IsDue">Looked at in each return to the map.</param>
/// <param name="Tell">Puts it into the queue, or does what it asks for.</param>
public sealed record News(Func<bool> IsDue, Action Tell)
{
    /// <summary>Also where the levels of tournaments and seasons are shown; all others only on the road.</summary>
    public bool OnEveryMap { get; init; }
}
