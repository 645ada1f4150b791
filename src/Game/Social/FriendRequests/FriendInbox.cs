using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Lives, and wishes for lives, that friends have sent and the player has not answered yet. It holds one of each kind
/// from each friend.
/// </summary>
public sealed class FriendInbox(FacebookManager social)
{
    /// <summary>Settings key of <see cref="AcceptedIds"/>; the id of the player's account follows it.</summary>
    internal const string AcceptedKey = "AcceptedFriendRequests";

    private readonly List<ReceivedRequest> requests = [];

    /// <summary>The network was asked, and has not answered yet.</summary>
    private bool isFetching;

    /// <summary>Raised once for each <see cref="Fetch"/>, with the requests that are known by then.</summary>
    public static event Action<IReadOnlyList<ReceivedRequest>>? OnReceived;

    public IReadOnlyList<ReceivedRequest> Requests => requests;

    /// <summary>Requests that the player has accepted, and that the network may still have.</summary>
    private string[] AcceptedIds
    {
        get => Settings.GetText(AcceptedKey + social.MyId).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        set => Settings.SetText(AcceptedKey + social.MyId, string.Join(' ', value));
    }

    /// <summary>
    /// Fetches what friends have sent. <see cref="OnReceived"/> tells when that is done; at once, with what is known,
    /// if nobody is logged in or an answer is on its way already.
    /// </summary>
    public void Fetch()
    {
        if (!social.IsLoggedIn() || isFetching)
        {
            Listeners.Call(OnReceived, Requests);
            return;
        }

        isFetching = true;
        var account = social.MyId;
        Online.Send(
            "what friends have sent",
            services => services.Friends.GetRequests(),
            answer =>
            {
                isFetching = false;
                SentLives.RemoveOld();
                var hasSomebodyElseLoggedIn = social.IsLoggedIn() && account != social.MyId;
                if (hasSomebodyElseLoggedIn)
                {
                    Fetch();
                    return;
                }

                if (social.IsLoggedIn() && answer.Value is { } sent)
                    UpdateRequests(sent);
                Listeners.Call(OnReceived, Requests);
            }
        );
    }

    /// <summary>
    /// Notes that the player has taken what a request brings. To be called in the frame that pays it. The network
    /// deletes the request; should that fail, the note keeps it from being offered again.
    /// </summary>
    public void Accept(ReceivedRequest request)
    {
        AcceptedIds = [.. AcceptedIds.Append(request.Id).Distinct()];
        requests.Remove(request);
        DeleteFromNetwork(request.Id);
    }

    internal void Clear() => requests.Clear();

    private static void DeleteFromNetwork(string requestId) =>
        Online.Send("delete a request", services => services.Friends.Delete(requestId));

    /// <param name="sent">All that the network has for the player.</param>
    private void UpdateRequests(IReadOnlyList<FriendRequest> sent)
    {
        // Answered on another device: a life that was taken there must not come a second time.
        requests.RemoveAll(known => !sent.Any(one => one.Id == known.Id));
        foreach (var request in sent)
            if (request.Id.Length > 0 && request.From is { Id.Length: > 0 })
                KeepOrDelete(request);

        // What the network has forgotten need not be remembered here.
        var accepted = AcceptedIds;
        string[] stillThere = [.. accepted.Where(id => sent.Any(one => one.Id == id))];
        if (stillThere.Length < accepted.Length)
            AcceptedIds = stillThere;
    }

    /// <summary>
    /// Keeps a request, or has the network delete one that the player is not to see. Those of kinds that this version
    /// does not know stay in the network.
    /// </summary>
    private void KeepOrDelete(FriendRequest request)
    {
        if (IsDone(request))
        {
            DeleteFromNetwork(request.Id);
            return;
        }

        var sameKind = requests.Find(one => one.SenderId == request.From.Id && one.Kind == request.Kind);
        if (sameKind is null)
            AddIfKindIsKnown(request);
        else if (sameKind.Id != request.Id)
            DeleteFromNetwork(request.Id);
    }

    /// <summary>The player has accepted it. Invitations are done, too: whoever sees one here plays already.</summary>
    private bool IsDone(FriendRequest request) =>
        request.Kind.Contains(FriendRequestKind.Invitation, StringComparison.Ordinal)
        || AcceptedIds.Contains(request.Id);

    private void AddIfKindIsKnown(FriendRequest request)
    {
        if (request.Kind is not (FriendRequestKind.Life or FriendRequestKind.WishForLife))
            return;
        var name = PersonName.Clean(request.From.Name, FacebookManager.MaxNameLength) ?? "";
        requests.Add(new ReceivedRequest(request.Id, request.From.Id, request.Kind, name));
    }
}
