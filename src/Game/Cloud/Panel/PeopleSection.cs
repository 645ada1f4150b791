/*
 * Asks for friends, friend requests and rivals separately, and builds its lines from whatever has
 * come so far. Refresh starts the requests; their callbacks replace the stored lists and call
 * NotifyChanged, while Lines sends nothing itself. Levels take a second round, one query per
 * friend, once the list of friends is here.
 */
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows developers the player's friends and their levels, what friends have sent, and the rivals in the running league
/// tournament.
/// </summary>
public sealed class PeopleSection : DeveloperSection
{
    /// <summary>By the friends' ids.</summary>
    private readonly Dictionary<string, int> levels = [];

    private readonly RivalLines rivals;

    private IReadOnlyList<Person> friends = [];
    private IReadOnlyList<FriendRequest> requests = [];

    /// <summary>
    /// NotifyChanged belongs to the instance, so a field initializer could not pass it on.
    /// </summary>
    public PeopleSection() => rivals = new RivalLines(NotifyChanged);

    public override string Title => "People";

    public override int SortOrder => 3;

    // ---- Asking ----

    public override void Refresh()
    {
        Online.Send("friends", services => services.Friends.GetFriends(), TakeFriends);
        Online.Send(
            "what friends sent",
            services => services.Friends.GetRequests(),
            answer =>
            {
                // An answer without a value empties the list, so requests from an earlier look do
                // not linger.
                requests = answer.Value ?? [];
                NotifyChanged();
            }
        );
        rivals.Refresh();
    }

    private void TakeFriends(Answer<IReadOnlyList<Person>> answer)
    {
        friends = answer.Value ?? [];
        foreach (var friend in friends)
            AskForLevel(friend);
        NotifyChanged();
    }

    /// <summary>The level shows when the panel looks again, a moment later.</summary>
    private void AskForLevel(Person friend)
    {
        // The query goes through the index on social ids, as that is the id a friend is known by
        // here.
        var key = new Row { [ProfileColumn.SocialId] = friend.Id };
        Online.Send(
            "a friend's level",
            services => services.Tables.Query(AccountRow.Table, AccountRow.SocialIndex, key),
            answer =>
            {
                // An answer without rows changes nothing: a level from an earlier look stays, and
                // a friend without one shows level 0.
                if (answer.Value?.Rows is [var row, ..])
                    levels[friend.Id] = row.Number(ProfileColumn.LastUnlockedLevel);
            }
        );
    }

    // ---- Showing ----

    public override IEnumerable<DeveloperLine> Lines() =>
        [LineOfPlayer(), .. friends.Select(LineOf), .. requests.Select(LineOf), .. rivals.Lines()];

    private static DeveloperLine LineOfPlayer() =>
        Online.Current.Services.Friends.Me is { } me
            ? new DeveloperLine($"{me.Name} is logged in", "log out", () => FacebookManager.Instance.Logout())
            : new DeveloperLine("Nobody is logged in", "log in", () => FacebookManager.Instance.Login());

    private DeveloperLine LineOf(Person friend) =>
        new($"   {friend.Name}: level {levels.GetValueOrDefault(friend.Id)}");

    /// <summary>
    /// The tap does not take the request out of the list here; the line goes when Refresh has
    /// fetched a list without it.
    /// </summary>
    private static DeveloperLine LineOf(FriendRequest request) =>
        new($"   {request.From.Name}: {request.Kind}", "take", () =>
            Online.Send("take a request", services => services.Friends.Delete(request.Id))
        );
}
