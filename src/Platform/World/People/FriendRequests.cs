namespace Pelloria.Platform;

/// <summary>
/// What friends send each other: lives, and wishes for lives. Neighbours send some by themselves, and answer wishes.
/// </summary>
public sealed class FriendRequests(World world)
{
    /// <summary>Kinds of requests: a life, and the wish for one.</summary>
    public const string SendLife = "send_life",
        AskLife = "ask_life";

    private const string Table = "PL_UserProfile";

    private const int RememberedDays = 7;

    /// <summary>
    /// All that friends have sent somebody by now. What neighbours send is made up here, for yesterday and today; the
    /// rest has been written down.
    /// </summary>
    public IReadOnlyList<FriendRequest> To(string me) =>
        world.Write(Table, file =>
        {
            var now = world.Options.Clock();
            file.Execute("DELETE FROM requests WHERE sent < @0", WorldTime.Write(now.AddDays(-RememberedDays)));
            MakeUpRequests(file, me, now);
            return Read(file, me, now);
        });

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
    /// <returns>Who has got it.</returns>
    public IReadOnlyList<string> Send(string me, string kind, string message, IReadOnlyList<string> to) =>
        world.Write(Table, file =>
        {
            foreach (var receiver in to)
                SendTo(file, receiver, me, kind, message);
            return to;
        });

    private void SendTo(WorldFile file, string receiver, string me, string kind, string message)
    {
        var (now, ahead) = (world.Options.Clock(), world.Options.UtcOffset());
        var answerId = kind == SendLife ? AnswerTo(file, receiver, me) : null;
        Put(file, answerId ?? Guid.NewGuid().ToString("N"), me, receiver, kind, message, now);

        // A friend answers one wish a day. The answer's id differs from that of an answer to the friend's own wish.
        if (kind == AskLife && world.Neighbours.Find(receiver) is { } friend)
        {
            var id = $"{friend.Number}-{DayOf(now + ahead)}-{me}-life";
            Put(file, id, receiver, me, SendLife, message: "", TimeOfAnswer(friend, now, ahead));
        }
    }

    /// <summary>
    /// The id of the answer to a friend's wish; none if there is no wish. It brings one life, even if whoever answers
    /// does not learn that it has arrived and sends it again.
    /// </summary>
    private static string? AnswerTo(WorldFile file, string friend, string me)
    {
        var wish = file.ExecuteScalar(
            "SELECT id FROM requests WHERE sender = @0 AND receiver = @1 AND data = @2 AND gone = 0 ORDER BY sent LIMIT 1",
            friend,
            me,
            AskLife
        );
        return wish is string id ? $"{id}-answer" : null;
    }

    /// <summary>Takes a request away. Its row stays, so that it is not made up or sent again.</summary>
    public void Delete(string request) =>
        world.Write(Table, file => file.Execute("UPDATE requests SET gone = 1, message = '' WHERE id = @0", request));

    // ---- What neighbours send by themselves ----

    private void MakeUpRequests(WorldFile file, string me, DateTime now)
    {
        var ahead = world.Options.UtcOffset();
        var today = (now + ahead).Date;
        foreach (var day in new[] { today.AddDays(-1), today })
            foreach (var friend in world.Neighbours.FriendsOf(file, me))
                MakeUpRequest(file, friend, me, day, ahead);
    }

    /// <summary>
    /// Writes down what a friend sends the player on a day, if anything: always the same, however often it is asked
    /// for.
    /// </summary>
    /// <param name="day">As the player counts them.</param>
    private static void MakeUpRequest(WorldFile file, Neighbour friend, string me, DateTime day, TimeSpan ahead)
    {
        var (about, number) = (StableRandom.HashText(me), DayOf(day));
        var mood = StableRandom.Value(friend.Number, number, about);
        // A life on every fifth day, and a wish for one on every eighth.
        var kind =
            mood < 0.2 ? SendLife
            : mood < 0.32 ? AskLife
            : null;
        if (kind is null)
            return;
        var hour = friend.Wakes + friend.Awake * StableRandom.Value(friend.Number, number, about, 1);
        Put(file, $"{friend.Number}-{number}-{me}", friend.SocialId, me, kind, message: "", day.AddHours(hour) - ahead);
    }

    /// <summary>When a friend answers: soon, unless they sleep.</summary>
    private static DateTime TimeOfAnswer(Neighbour friend, DateTime now, TimeSpan ahead)
    {
        var hoursSinceWaking = ((now + ahead).Hour - friend.Wakes + 24) % 24;
        var hoursToSleep = hoursSinceWaking < friend.Awake ? 0 : 24 - hoursSinceWaking;
        var minutes = StableRandom.Between(2, 45, friend.Number, now.Ticks / TimeSpan.TicksPerMinute);
        return now.AddMinutes(minutes + hoursToSleep * 60);
    }

    private static long DayOf(DateTime time) => time.Ticks / TimeSpan.TicksPerDay;

    private static void Put(
        WorldFile file,
        string id,
        string from,
        string to,
        string kind,
        string message,
        DateTime at
    ) =>
        file.Execute(
            "INSERT OR IGNORE INTO requests (id, sender, receiver, data, message, sent) VALUES (@0, @1, @2, @3, @4, @5)",
            id,
            from,
            to,
            kind,
            message,
            WorldTime.Write(at)
        );
}
