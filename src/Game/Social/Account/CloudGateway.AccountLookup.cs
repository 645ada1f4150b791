using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out, when somebody logs in, whose progress their account leads to: whoever plays here, a former player, or
/// somebody from another device.
/// </summary>
public sealed partial class CloudGateway
{
    /// <param name="Player">The id of the account's player; if they have left something on this device, the one under
    /// which it lies. Empty for a new account.</param>
    /// <param name="State">What is known of them.</param>
    /// <param name="Row">Their row in the cloud; null without one. An account may have several, and this one has come
    /// furthest.</param>
    private sealed record FoundAccount(string Player, AccountState State, Row? Row)
    {
        /// <summary>
        /// False if a guest plays here whose progress could not be saved: they could never come back for it, so nobody
        /// may take their place.
        /// </summary>
        public bool MayTakeOver { get; init; } = true;
    }

    /// <summary>Who is known on this device, as it was when the login began.</summary>
    /// <param name="Present">Who plays here.</param>
    /// <param name="Left">Who has played here, and left their progress.</param>
    /// <param name="SaveGuest">Saves the progress of a guest who plays here in the cloud; null if it is no
    /// guest.</param>
    private sealed record DevicePlayers(
        KnownRows Present,
        IReadOnlyList<KnownRows> Left,
        Func<Services, Task<bool>>? SaveGuest
    );

    private DevicePlayers PlayersHere() =>
        new(KnownRows.Current, PlayerArchive.Players, NextPlayers.IsGuest ? SaveWhoLeaves() : null);

    /// <summary>
    /// Finds the player of an account. If any of its rows belongs to somebody on this device, it is them.
    /// </summary>
    /// <param name="ids">Ids of the account's rows, as somebody wrote them down: rows may have been joined since. None
    /// for a new account.</param>
    private static async Task<FoundAccount> FindPlayer(Services services, IReadOnlyList<string> ids, DevicePlayers here)
    {
        // Returns at once, for looking up everybody on this device would take a slow cloud too long.
        if (ids.Count == 0)
            return new FoundAccount("", AccountState.New, null);

        var rows = new AccountRows(services.Tables);
        List<Row> present = [];
        foreach (var id in ids)
            if (await rows.FindRow(id).ConfigureAwait(false) is { } row)
                present.Add(row);
        var furthest = present
            .OrderByDescending(row => row.Number("LastUnlockedLevel"))
            .ThenByDescending(row => row.Number("Gold"))
            .FirstOrDefault();
        var player = furthest?.Text(IdColumn) ?? ids[0];
        string[] allIds = [player, .. ids, .. present.Select(row => row.Text(IdColumn))];

        var isPresent = await rows.FindAmong([here.Present], allIds).ConfigureAwait(false) is not null;
        if (isPresent)
            return new FoundAccount(player, AccountState.Present, furthest);

        var former = await rows.FindAmong(here.Left, allIds).ConfigureAwait(false);
        if (former is null)
            return new FoundAccount(player, furthest is null ? AccountState.New : AccountState.Known, furthest);

        var mayTakeOver = here.SaveGuest is not { } save || await save(services).ConfigureAwait(false);
        return new FoundAccount(former, AccountState.Left, furthest) { MayTakeOver = mayTakeOver };
    }
}
