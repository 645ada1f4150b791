namespace Pelloria.Platform;

/// <summary>What neighbours send to players who are their friends: lives, wishes for lives, and answers.</summary>
internal sealed class NeighbourRequests(World world)
{
    /// <summary>Writes down what friends have sent somebody yesterday and today, and will send today.</summary>
    internal void MakeUp(WorldFile file, string me, DateTime now)
    {
        var ahead = world.Options.UtcOffset();
        var today = (now + ahead).Date;
        foreach (var day in new[] { today.AddDays(-1), today })
            foreach (var friend in world.Neighbours.FriendsOf(file, me))
                MakeUp(file, friend, me, day, ahead);
    }

    /// <summary>
    /// Writes down what a friend sends the player on a day, if anything: always the same, however often it is asked
    /// for.
    /// </summary>
    /// <param name="day">As the player counts them.</param>
    /// <param name="ahead">How far the player's clock is ahead of UTC.</param>
    private static void MakeUp(WorldFile file, Neighbour friend, string me, DateTime day, TimeSpan ahead)
    {
        var (about, number) = (StableRandom.HashText(me), DayOf(day));
        var mood = StableRandom.Value(friend.Number, number, about);
        // A life on every fifth day, and a wish for one on every eighth.
        var kind =
            mood < 0.2 ? FriendRequests.SendLife
            : mood < 0.32 ? FriendRequests.AskLife
            : null;
        if (kind is null)
            return;

        var hour = friend.Wakes + friend.Awake * StableRandom.Value(friend.Number, number, about, 1);
        var sent = day.AddHours(hour) - ahead;
        new StoredRequest($"{friend.Number}-{number}-{me}", friend.SocialId, me, kind, sent).AddTo(file);
    }

    /// <summary>Writes down a friend's answer to a wish for a life, one a day.</summary>
    /// <param name="receiver">Who has got the wish. Others than neighbours answer by themselves.</param>
    internal void Answer(WorldFile file, string receiver, string me, DateTime now)
    {
        if (world.Neighbours.Find(receiver) is not { } friend)
            return;
        var ahead = world.Options.UtcOffset();
        // Another id than that of an answer to the friend's own wish.
        var id = $"{friend.Number}-{DayOf(now + ahead)}-{me}-life";
        new StoredRequest(id, receiver, me, FriendRequests.SendLife, TimeOfAnswer(friend, now, ahead)).AddTo(file);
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
}
