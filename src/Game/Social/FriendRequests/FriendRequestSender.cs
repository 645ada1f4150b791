using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Sends lives, wishes for lives and invitations to friends.</summary>
public static class FriendRequestSender
{
    /// <param name="message">What the friends read.</param>
    /// <param name="kind">One of <see cref="FriendRequestKind"/>.</param>
    /// <param name="friendIds">Those who are to get it.</param>
    /// <param name="onSent">Hears the ids of those who have got it: nobody if it could not be sent.</param>
    /// <param name="answersWish">The friends have asked for it: then it does not count as the one life that they get
    /// each day.</param>
    public static void Send(
        string message,
        string kind,
        IReadOnlyList<string> friendIds,
        Action<IReadOnlyList<string>>? onSent = null,
        bool answersWish = false
    )
    {
        var social = FacebookManager.Instance;
        if (!social.IsLoggedIn() || friendIds.Count == 0)
        {
            onSent?.Invoke([]);
            return;
        }

        var account = social.MyId;
        Online.Send(
            $"{kind} to {friendIds.Count} friends",
            services => services.Friends.Send(kind, message, friendIds),
            answer =>
            {
                var reached = answer.Value ?? [];
                if (kind == FriendRequestKind.Life && !answersWish)
                    foreach (var friendId in reached)
                        SentLives.Record(account, friendId);
                onSent?.Invoke(reached);
            }
        );
    }
}
