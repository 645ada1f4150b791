using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What friends send each other: a life, or the wish for one.</summary>
public sealed partial class FacebookManager
{
    public const string SendLife = "send_life", AskLife = "ask_life", Invite = "invite";

    /// <summary>Seconds after which a friend may get another life.</summary>
    public const double SecondsBetweenLives = 86400;

    private const string AcceptedKey = "AcceptedFriendRequests";

    /// <summary>They are being asked for.</summary>
    private bool isFetchingRequests;

    /// <summary>Asks for what friends have sent.</summary>
    public void FetchAppRequests()
    {
        if (!IsLoggedIn() || isFetchingRequests)
        {
            Listeners.Call(OnAppRequestsReceived, AppRequests);
            return;
        }

        isFetchingRequests = true;
        var me = MyId;
        Online.Ask("what friends have sent", services => services.Friends.Requests(), answer =>
        {
            isFetchingRequests = false;
            if (this == null) return;
            ForgetOldGifts();
            if (me == MyId && IsLoggedIn() && answer.Value is { } requests) TakeRequests(requests);
            Listeners.Call(OnAppRequestsReceived, AppRequests);
        });
    }

    /// <summary>
    /// The player has taken what the request brings; belongs into the frame that pays it. The request is deleted, and should that get
    /// lost, it still is not offered again.
    /// </summary>
    public void Accept(AppRequest request)
    {
        Accepted = [.. Accepted.Append(request.Id).Distinct()];
        appRequests.Remove(request);
        DeleteAppRequest(request.Id);
    }

    public void DeleteAppRequest(string requestId) => Online.Ask("delete a request", services => services.Friends.Delete(requestId));

    /// <param name="to">Friends' ids with commas between them.</param>
    /// <param name="completed">Hears whether it was sent, and who got it.</param>
    /// <param name="answersWish">The friends have asked for it: it does not count as the day's gift.</param>
    public void SendAppRequest(string msg, string data, string to, Action<bool, List<string>>? completed, bool answersWish = false)
    {
        string[] receivers = [.. to.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Distinct()];
        if (!IsLoggedIn() || receivers.Length == 0)
        {
            completed?.Invoke(false, []);
            return;
        }

        var me = MyId;
        Online.Ask($"{data} to {receivers.Length} friends", services => services.Friends.Send(data, msg, receivers), answer =>
        {
            if (this == null) return;
            List<string> sent = [.. answer.Value ?? []];
            if (!answersWish)
                foreach (var friend in sent) Remember(me, friend, data);
            completed?.Invoke(sent.Count > 0, sent);
        });
    }

    /// <summary>Has this friend got a life from the player within the last day? A day is a day also from a clock that was ahead.</summary>
    public bool HasGivenLife(string friend) =>
        FriendRequestLog.Instance.GetRequestTime(MyId, friend, SendLife) is > 0 and var time && Math.Abs(UnixTime.Now - time) <= SecondsBetweenLives;

    /// <summary>For editions whose network shows a picture beside a request: the makers' server makes one of the player and the friend.</summary>
    public void MakeRequestPicture(string picture, string friendId) => Online.Ask("picture for a request", services => services.Web.Get(WebHost.ImagePost,
        $"/serverdata/gelvora/image-post.php?type={Uri.EscapeDataString(picture)}&fbid1={Uri.EscapeDataString(MyId)}&fbid2={Uri.EscapeDataString(friendId)}"), null, RequestTimeout.Web);

    private static void Remember(string me, string friend, string data)
    {
        var book = FriendRequestLog.Instance;
        book.RemoveRequest(me, friend, data);
        if (data == SendLife) book.InsertRequest(me, friend, data, UnixTime.Now.ToString(CultureInfo.InvariantCulture));
    }

    private void ForgetOldGifts()
    {
        foreach (var friend in PlayingFriends)
            if (friend.Id != MyId && !HasGivenLife(friend.Id)) FriendRequestLog.Instance.RemoveRequest(MyId, friend.Id, SendLife);
    }

    /// <summary>One of a kind from each friend; all others are deleted, and so are invitations: who gets one plays already.</summary>
    private void TakeRequests(IReadOnlyList<FriendRequest> requests)
    {
        var accepted = Accepted;
        // Answered on another device: a life that was taken there must not come a second time.
        appRequests.RemoveAll(one => !requests.Any(request => request.Id == one.Id));
        foreach (var request in requests)
        {
            if (request.Id.Length == 0 || request.From is not { Id.Length: > 0 } from) continue;
            var twin = appRequests.Find(one => one.SenderId == from.Id && one.Data == request.Data);
            if (request.Data.Contains(Invite, StringComparison.Ordinal) || accepted.Contains(request.Id) || (twin is not null && twin.Id != request.Id)) DeleteAppRequest(request.Id);
            else if (twin is null && request.Data is SendLife or AskLife) appRequests.Add(new AppRequest(request.Id, from.Id, request.Data, People.CleanName(from.Name, LongestName) ?? ""));
        }

        // What the network has forgotten need not be remembered here.
        string[] left = [.. accepted.Where(id => requests.Any(one => one.Id == id))];
        if (left.Length < accepted.Length) Accepted = left;
    }

    private string[] Accepted
    {
        get => Settings.GetText(AcceptedKey + MyId).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        set => Settings.SetText(AcceptedKey + MyId, string.Join(' ', value));
    }
}
