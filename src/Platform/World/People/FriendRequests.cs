namespace Pelloria.Platform;

/// <summary>
/// Keeps what friends send each other: lives, wishes for lives, and invitations. Friends are other players on this
/// machine, or neighbours, whose part <see cref="NeighbourRequests"/> plays.
/// </summary>
public sealed class FriendRequests(World world)
{
    /// <summary>Kinds of requests: a life, and the wish for one.</summary>
    public const string SendLife = "send_life",
        AskLife = "ask_life";

    /// <summary>
    /// Requests are in no table of the cloud. The world takes them as being about this one, and so first finds friends
    /// for whoever is new.
    /// </summary>
    private const string Table = PlayerRows.Table;

    /// <summary>At least 2, or <see cref="NeighbourRequests"/> sends yesterday's again.</summary>
    private const int RememberedDays = 7;

    private readonly NeighbourRequests neighbours = new(world);

    /// <summary>
    /// Gives somebody all that friends have sent them by now. What neighbours send is invented here, before it is read
    /// with the rest.
    /// </summary>
    public IReadOnlyList<FriendRequest> DeliverTo(string me)
    {
        return world.Write(Table, InventAndRead);

        List<FriendRequest> InventAndRead(WorldFile file)
        {
            var now = world.Options.Clock();
            file.Execute("DELETE FROM requests WHERE sent < @0", WorldTime.Write(now.AddDays(-RememberedDays)));
            neighbours.Invent(file, me, now);
            return Read(file, me, now);
        }
    }

    private List<FriendRequest> Read(WorldFile file, string me, DateTime now)
    {
        var senders = world.People.All(file).ToDictionary(one => one.Id);
        var requests = file.Query(
            "SELECT id, sender, data FROM requests WHERE receiver = @0 AND gone = 0 AND sent <= @1 ORDER BY sent",
            reader => (Id: reader.GetString(0), From: reader.GetString(1), Kind: reader.GetString(2)),
            me,
            WorldTime.Write(now)
        );
        return
        [
            .. requests
                .Where(one => senders.ContainsKey(one.From))
                .Select(one => new FriendRequest(one.Id, senders[one.From], one.Kind)),
        ];
    }

    /// <param name="kind">Such as <see cref="SendLife"/>.</param>
    /// <returns>Who has got it: in this world, all of them.</returns>
    public IReadOnlyList<string> Send(string me, string kind, string message, IReadOnlyList<string> to) =>
        world.Write(Table, file =>
        {
            foreach (var friend in to)
                SendTo(file, friend, me, kind, message);
            return to;
        });

    private void SendTo(WorldFile file, string friend, string me, string kind, string message)
    {
        var now = world.Options.Clock();
        var idOfAnswer = kind == SendLife ? FindIdOfAnswer(file, friend, me) : null;
        var id = idOfAnswer ?? Guid.NewGuid().ToString("N");
        new StoredRequest(id, me, friend, kind, now).AddTo(file, message);
        if (kind == AskLife)
            neighbours.Answer(file, friend, me, now);
    }

    /// <summary>
    /// The id of the answer to a friend's wish; null if there is no wish. It brings one life, even if whoever answers
    /// does not learn that it has arrived and sends it again.
    /// </summary>
    private static string? FindIdOfAnswer(WorldFile file, string friend, string me)
    {
        var wish = file.ExecuteScalar(
            """
            SELECT id FROM requests
            WHERE sender = @0 AND receiver = @1 AND data = @2 AND gone = 0
            ORDER BY sent LIMIT 1
            """,
            friend,
            me,
            AskLife
        );
        return wish is string id ? $"{id}-answer" : null;
    }

    /// <summary>Takes a request away. Its row stays, so that it is not invented or sent again.</summary>
    public void Delete(string request) =>
        world.Write(Table, file => file.Execute("UPDATE requests SET gone = 1, message = '' WHERE id = @0", request));
}
