namespace Pelloria.Game;

/// <summary>
/// Something that the map may have to tell the player after a level, such as a prize. Its event says when it is due;
/// <see cref="MapNews.All"/> says in which order all of them are checked.
/// </summary>
/// <param name="IsPending">Asked at the end of each return to the map.</param>
/// <param name="Announce">Puts it into the queue, or does what it asks for.</param>
public sealed record News(Func<bool> IsPending, Action Announce)
{
    /// <summary>Also where the levels of tournaments and seasons are shown; all others only on the road.</summary>
    public bool IsToldOnEveryMap { get; init; }
}
