using System.Globalization;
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
    public const double SecondsBetweenLives = 86400;

    /// <summary>
    /// Settings key, followed by the player's account: ids of requests that were accepted, and that the network may
    /// still have.
    /// </summary>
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

    /// <param name="data">One of the kinds above.</param>
    /// <param name="to">Friends' ids with commas between them.</param>
    /// <param name="completed">Hears whether it was sent, and who got it.</param>
    /// <param name="answersWish">The friends have asked for it: then it does not count as the one life that they get
    /// each day.</param>
    public void SendAppRequest(
        string msg,
        string data,
        string to,
        Action<bool, List<string>>? completed,
        bool answersWish = false
    )
    {
        string[] receivers =
        [
            .. to.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Distinct(),
        ];
        if (!IsLoggedIn() || receivers.Length == 0)
        {
            completed?.Invoke(false, []);
            return;
        }

        var me = MyId;
        Online.Ask(
            $"{data} to {receivers.Length} friends",
            services => services.Friends.Send(data, msg, receivers),
            answer =>
            {
                if (this == null)
                    return;
                List<string> sent = [.. answer.Value ?? []];
                if (!answersWish)
                    foreach (var friend in sent)
                        Remember(me, friend, data);
                completed?.Invoke(sent.Count > 0, sent);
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
    public void MakeRequestPicture(string picture, string friendId) =>
        Online.Ask(
            "picture for a request",
            services =>
                services.Web.Get(
                    WebHost.ImagePost,
                    $"/serverdata/gelvora/image-post.php?type={Uri.EscapeDataString(picture)}&fbid1={Uri.EscapeDataString(MyId)}&fbid2={Uri.EscapeDataString(friendId)}"
                ),
            null,
            RequestTimeout.Web
        );

    private static void Remember(string me, string friend, string data)
    {
        var log = FriendRequestLog.Instance;
        log.RemoveRequest(me, friend, data);
        if (data == SendLife)
            log.InsertRequest(me, friend, data, UnixTime.Now.ToString(CultureInfo.InvariantCulture));
    }

    private void ForgetOldGifts()
    {
        foreach (var friend in PlayingFriends)
            if (friend.Id != MyId && !HasGivenLife(friend.Id))
                FriendRequestLog.Instance.RemoveRequest(MyId, friend.Id, SendLife);
    }

    /// <summary>
    /// Keeps one request of each kind from each friend. All others are deleted, and so are invitations: who gets one
    /// plays already.
    /// </summary>
    private void TakeRequests(IReadOnlyList<FriendRequest> requests)
    {
        var accepted = Accepted;
        // Answered on another device: a life that was taken there must not come a second time.
        appRequests.RemoveAll(one => !requests.Any(request => request.Id == one.Id));
        foreach (var request in requests)
        {
            if (request.Id.Length == 0 || request.From is not { Id.Length: > 0 } from)
                continue;
            var known = appRequests.Find(one => one.SenderId == from.Id && one.Data == request.Data);
            var isInvitation = request.Data.Contains(Invite, StringComparison.Ordinal);
            var isSecond = known is not null && known.Id != request.Id;
            if (isInvitation || isSecond || accepted.Contains(request.Id))
                DeleteAppRequest(request.Id);
            else if (known is null && request.Data is SendLife or AskLife)
                appRequests.Add(
                    new AppRequest(request.Id, from.Id, request.Data, People.CleanName(from.Name, LongestName) ?? "")
                );
        }

        // What the network has forgotten need not be remembered here.
        string[] left = [.. accepted.Where(id => requests.Any(one => one.Id == id))];
        if (left.Length < accepted.Length)
            Accepted = left;
    }

    private string[] Accepted
    {
        get => Settings.GetText(AcceptedKey + MyId).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        set => Settings.SetText(AcceptedKey + MyId, string.Join(' ', value));
    }
}
