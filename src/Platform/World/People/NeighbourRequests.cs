namespace Pelloria.Platform;

/// <summary>
/// Invents what neighbours send to players who are their friends: lives, wishes for lives, and answers. It is written
/// down as if it had been sent, some of it for later.
/// </summary>
internal sealed class NeighbourRequests(World world)
{
    /// <summary>Invents all that somebody's friends send them, for yesterday and for today.</summary>
    internal void Invent(WorldFile file, string me, DateTime now)
    {
        var utcOffset = world.Options.UtcOffset();
        var today = (now + utcOffset).Date;
        foreach (var day in new[] { today.AddDays(-1), today })
            foreach (var friend in world.Neighbours.FriendsOf(file, me))
                InventFor(day, file, friend, me, utcOffset);
    }

    /// <summary>
    /// Writes down what a friend sends the player on a day, if anything. It is always the same, however often this is
    /// called.
    /// </summary>
    /// <param name="day">Its midnight, by the player's clock.</param>
    /// <param name="utcOffset">How far the player's clock is ahead of UTC.</param>
    private static void InventFor(DateTime day, WorldFile file, Neighbour friend, string me, TimeSpan utcOffset)
    {
        var dayNumber = DayOf(day);
        var player = StableRandom.HashText(me);
        if (DrawKind(StableRandom.Value(friend.Number, dayNumber, player)) is not { } kind)
            return;

        // One more number, or the hour would be drawn like the kind.
        const int secondDraw = 1;
        var hour =
            friend.WakeHour + friend.HoursAwake * StableRandom.Value(friend.Number, dayNumber, player, secondDraw);
        var sent = day.AddHours(hour) - utcOffset;
        var id = $"{friend.Number}-{dayNumber}-{me}";
        new StoredRequest(id, friend.SocialId, me, kind, sent).AddTo(file);
    }

    /// <summary>By chance: a life on one day in five, a wish for a life on one in eight.</summary>
    /// <param name="mood">From 0 to 1.</param>
    /// <returns>Null on all other days.</returns>
    private static string? DrawKind(double mood)
    {
        const double shareOfLives = 0.2,
            shareOfWishes = 0.12;
        if (mood < shareOfLives)
            return FriendRequests.SendLife;
        return mood < shareOfLives + shareOfWishes ? FriendRequests.AskLife : null;
    }

    /// <summary>Writes down a friend's answer to the player's wish for a life. There is one a day.</summary>
    /// <param name="receiver">Who has got the wish. Others than neighbours answer by themselves.</param>
    internal void Answer(WorldFile file, string receiver, string me, DateTime now)
    {
        if (world.Neighbours.Find(receiver) is not { } friend)
            return;
        var playerTime = now + world.Options.UtcOffset();
        var id = $"{friend.Number}-{DayOf(playerTime)}-{me}-life";
        var sent = now + TimeToAnswer(friend, playerTime, now);
        new StoredRequest(id, receiver, me, FriendRequests.SendLife, sent).AddTo(file);
    }

    /// <summary>Friends answer within an hour or, if they sleep, after they have got up.</summary>
    private static TimeSpan TimeToAnswer(Neighbour friend, DateTime playerTime, DateTime now)
    {
        var hoursSinceWaking = (playerTime.Hour - friend.WakeHour + 24) % 24;
        var isAwake = hoursSinceWaking < friend.HoursAwake;
        var hoursAsleep = isAwake ? 0 : 24 - hoursSinceWaking;
        var minutes = StableRandom.Between(2, 45, friend.Number, now.Ticks / TimeSpan.TicksPerMinute);
        return TimeSpan.FromMinutes(minutes + hoursAsleep * 60);
    }

    private static long DayOf(DateTime time) => time.Ticks / TimeSpan.TicksPerDay;
}
