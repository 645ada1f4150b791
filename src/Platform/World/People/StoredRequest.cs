namespace Pelloria.Platform;

/// <summary>
/// A life that somebody sends a friend, or the wish for one, as the <see cref="World"/> keeps it in its file.
/// </summary>
/// <param name="Kind">Such as <see cref="FriendRequests.SendLife"/>.</param>
/// <param name="Sent">In the future for what a neighbour is going to send.</param>
internal sealed record StoredRequest(string Id, string From, string To, string Kind, DateTime Sent)
{
    /// <summary>Writes the request down, unless there is or was one with this id.</summary>
    internal void AddTo(WorldFile file, string message = "") =>
        file.Execute(
            """
            INSERT OR IGNORE INTO requests (id, sender, receiver, data, message, sent)
            VALUES (@0, @1, @2, @3, @4, @5)
            """,
            Id,
            From,
            To,
            Kind,
            message,
            WorldTime.Write(Sent)
        );
}
