namespace Pelloria.Platform;

/// <summary>
/// A life that somebody sends a friend, the wish for one, or an invitation, as the <see cref="World"/> keeps it in its
/// file.
/// </summary>
/// <param name="Kind">Such as <see cref="FriendRequests.SendLife"/>. The file has it in the column "data".</param>
/// <param name="Sent">
/// Lies ahead if an invented friend is to send it later, perhaps tomorrow: until then nobody sees it.
/// </param>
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
