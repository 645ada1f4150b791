using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Sends lives and wishes for lives to friends, and takes what they have sent.</summary>
public sealed partial class FacebookManager
{
    /// <summary>
    /// Kinds of requests, as the network stores them: a life, the wish for one, and an invitation to play.
    /// </summary>
    public const string SendLife = "send_life",
        AskLife = "ask_life",
        Invite = "invite";

    /// <summary>Seconds after which a friend may get another life.</summary>
    public const double SecondsBetweenLives = 24 * 60 * 60;

    /// <summary>Settings key of <see cref="Accepted"/>; the id of the player's account follows it.</summary>
    private const string AcceptedKey = "AcceptedFriendRequests";

    private bool isFetchingRequests;

    /// <summary>Fetches what friends have sent. <see cref="OnAppRequestsReceived"/> tells it.</summary>
    public void FetchAppRequests()
    {
        if (!IsLoggedIn() || isFetchingRequests)
        {
            Listeners.Call(OnAppRequestsReceived, AppRequests);
            return;
        }

        isFetchingRequests = true;
        var me = MyId;
        Online.Ask(
            "what friends have sent",
            services => services.Friends.Requests(),
            answer =>
            {
                isFetchingRequests = false;
                if (this == null)
                    return;
                ForgetOldGifts();
                if (me == MyId && IsLoggedIn() && answer.Value is { } requests)
                    TakeRequests(requests);
                Listeners.Call(OnAppRequestsReceived, AppRequests);
            }
        );
    }

    /// <summary>
    /// Notes that the player has taken what a request brings. To be called in the frame that pays it. The network
    /// deletes the request; should that fail, the note keeps it from being offered again.
    /// </summary>
    public void Accept(AppRequest request)
    {
        Accepted = [.. Accepted.Append(request.Id).Distinct()];
        appRequests.Remove(request);
        DeleteAppRequest(request.Id);
    }

    public void DeleteAppRequest(string requestId) =>
        Online.Ask("delete a request", services => services.Friends.Delete(requestId));

    /// <param name="kind">One of the kinds above.</param>
    /// <param name="friends">Ids of those who are to get it.</param>
    /// <param name="completed">Hears the ids of those who have got it: nobody if it could not be sent.</param>
    /// <param name="answersWish">The friends have asked for it: then it does not count as the one life that they get
    /// each day.</param>
    public void SendAppRequest(
        string message,
        string kind,
        IReadOnlyList<string> friends,
        Action<IReadOnlyList<string>>? completed = null,
        bool answersWish = false
    )
    {
        if (!IsLoggedIn() || friends.Count == 0)
        {
            completed?.Invoke([]);
            return;
        }

        var me = MyId;
        Online.Ask(
            $"{kind} to {friends.Count} friends",
            services => services.Friends.Send(kind, message, friends),
            answer =>
            {
                if (this == null)
                    return;
                var reached = answer.Value ?? [];
                if (!answersWish)
                    foreach (var friend in reached)
                        NoteSent(me, friend, kind);
                completed?.Invoke(reached);
            }
        );
    }

    /// <summary>Whether a friend has got a life from the player within the last day.</summary>
    public bool HasGivenLife(string friend)
    {
        var time = FriendRequestLog.Instance.GetRequestTime(MyId, friend, SendLife);
        // A time in the future was noted while the clock was ahead: that, too, holds for no longer than a day.
        return time > 0 && Math.Abs(UnixTime.Now - time) <= SecondsBetweenLives;
    }

    /// <summary>
    /// For editions whose network shows a picture beside a request: the makers' server makes one of the player and the
    /// friend.
    /// </summary>
    public void MakeRequestPicture(string picture, string friendId)
    {
        var path =
            $"/serverdata/gelvora/image-post.php?type={Uri.EscapeDataString(picture)}"
            + $"&fbid1={Uri.EscapeDataString(MyId)}&fbid2={Uri.EscapeDataString(friendId)}";
        Online.Ask(
            "picture for a request",
            services => services.Web.Get(WebHost.ImagePost, path),
            answer: null,
            RequestTimeout.Web
        );
    }

    /// <summary>Remembers when a friend has got a life. Nobody needs to know that of other requests.</summary>
    private static void NoteSent(string me, string friend, string kind)
    {
        var log = FriendRequestLog.Instance;
        log.RemoveRequest(me, friend, kind);
        if (kind == SendLife)
            log.InsertRequest(me, friend, kind, UnixTime.Now);
    }

    private void ForgetOldGifts()
    {
        foreach (var friend in PlayingFriends)
            if (friend.Id != MyId && !HasGivenLife(friend.Id))
                FriendRequestLog.Instance.RemoveRequest(MyId, friend.Id, SendLife);
    }

    // ---- What friends have sent ----

    private void TakeRequests(IReadOnlyList<FriendRequest> requests)
    {
        // Answered on another device: a life that was taken there must not come a second time.
        appRequests.RemoveAll(one => !requests.Any(request => request.Id == one.Id));
        foreach (var request in requests)
            if (request.Id.Length > 0 && request.From is { Id.Length: > 0 })
                TakeRequest(request);

        // What the network has forgotten need not be remembered here.
        string[] stillThere = [.. Accepted.Where(id => requests.Any(one => one.Id == id))];
        if (stillThere.Length < Accepted.Length)
            Accepted = stillThere;
    }

    /// <summary>
    /// Keeps one request of each kind from each friend. All others are deleted, and so are invitations: who gets one
    /// plays already.
    /// </summary>
    private void TakeRequest(FriendRequest request)
    {
        var (sender, kind) = (request.From, request.Kind);
        var known = appRequests.Find(one => one.SenderId == sender.Id && one.Kind == kind);
        var isSecond = known is not null && known.Id != request.Id;
        var isInvitation = kind.Contains(Invite, StringComparison.Ordinal);
        if (isInvitation || isSecond || Accepted.Contains(request.Id))
        {
            DeleteAppRequest(request.Id);
            return;
        }

        var isOfKnownKind = kind is SendLife or AskLife;
        if (known is null && isOfKnownKind)
        {
            var name = PersonName.Clean(sender.Name, LongestName) ?? "";
            appRequests.Add(new AppRequest(request.Id, sender.Id, kind, name));
        }
    }

    /// <summary>Ids of requests that the player has accepted, and that the network may still have.</summary>
    private string[] Accepted
    {
        get => Settings.GetText(AcceptedKey + MyId).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        set => Settings.SetText(AcceptedKey + MyId, string.Join(' ', value));
    }
}
