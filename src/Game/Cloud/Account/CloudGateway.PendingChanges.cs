using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Changes of rows that the cloud must learn of, such as a purchase or a new name. Each is kept in the settings and
/// told again until the cloud has it: a request may fail, or the game end before the answer.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the changes, one a line.</summary>
    private const string PendingChangesKey = "StillToTell";

    private const string IdColumn = "Unique_Id";

    private static PendingChange[] PendingChanges
    {
        get =>
            [
                .. Settings
                    .GetText(PendingChangesKey)
                    .Split('\n', StringSplitOptions.RemoveEmptyEntries)
                    .Select(PendingChange.Read)
                    .OfType<PendingChange>(),
            ];
        set
        {
            if (value.Length > 0)
                Settings.SetText(PendingChangesKey, string.Join('\n', value.AsEnumerable()));
            else
                Settings.Delete(PendingChangesKey);
        }
    }

    /// <summary>
    /// Notes a change. To be called in the frame in which it happens, so that both are saved together. The next
    /// synchronisation uploads it, unless <see cref="Upload(PendingChange, Action{Outcome}?)"/> does before.
    /// </summary>
    private static PendingChange AddPendingChange(string table, Row key, Row values)
    {
        var older = PendingChanges;
        var number = older is [.., var last] ? last.Number + 1 : 1;
        var change = new PendingChange(number, table, RowJson.Write(key), RowJson.Write(values));
        // What is older says something else about the same columns: it must not be told after this.
        PendingChanges = [.. WithoutColumns(older, table, change.Key, values.Keys), change];
        return change;
    }

    /// <summary>
    /// Takes some columns of one row out of the changes. A change that is about no other column goes altogether.
    /// </summary>
    private static IEnumerable<PendingChange> WithoutColumns(
        IEnumerable<PendingChange> changes,
        string table,
        string key,
        ICollection<string> columns
    )
    {
        foreach (var change in changes)
        {
            var isOfRow = change.Table == table && change.Key == key;
            if (!isOfRow)
            {
                yield return change;
                continue;
            }

            var rest = new Row(RowJson.Read(change.Values).Where(one => !columns.Contains(one.Key)));
            var shortened = change with { Values = RowJson.Write(rest) };
            if (rest.Count > 0)
                yield return shortened;
        }
    }

    /// <summary>Notes a change of the player's profile row.</summary>
    private static PendingChange AddPlayerChange(Row values) => AddPendingChange(AccountRows.Table, PlayersRow, values);

    /// <summary>The key of the player's own row. Their id is filled in when it is written.</summary>
    private static Row PlayersRow => new() { [IdColumn] = "" };

    /// <summary>Drops the name that a guest has chosen: the account that they have logged in to has one.</summary>
    private static void ForgetGuestName() =>
        PendingChanges = [
            .. WithoutColumns(
                PendingChanges,
                AccountRows.Table,
                RowJson.Write(PlayersRow),
                [nameof(ProfileRow.UserName)]
            ),
        ];

    /// <summary>Tells the cloud of a change, which is pending until it has arrived.</summary>
    /// <param name="change">If it has arrived meanwhile, or a newer one has replaced it, nothing is sent.</param>
    /// <param name="told">Hears how it ended.</param>
    private void Upload(PendingChange change, Action<Outcome>? told = null)
    {
        // Without an id there is no row yet.
        if (UserProfile.PlayerId is not { Length: > 0 } player || !PendingChanges.Contains(change))
            return;
        var takeAnswer = IfSamePlayer<Answer<string?>>(answer => EndUpload(change, answer));
        Online.Ask(
            $"tell {change.Table}",
            services => change.Upload(services.Tables, player),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(PendingChangesKey, $" {change.Table}: {answer.Outcome}");
                takeAnswer(answer);
                told?.Invoke(answer.Outcome);
            },
            isWrite: true
        );
    }

    /// <summary>Drops a change that has arrived. Any other stays pending, and is told again later.</summary>
    /// <param name="change">What was sent.</param>
    /// <param name="answer">The id of a row that must be joined with the player's first, if there is one.</param>
    private void EndUpload(PendingChange change, Answer<string?> answer)
    {
        if (answer.Value is { } rowToJoin)
        {
            // The change is told again once the two rows are one.
            KnownRows.NoteJoining(rowToJoin);
            RequireSync();
            return;
        }

        // Without a row there is nothing to update: one that is made later will have all this.
        var isSettled = answer.Outcome is Outcome.Done or Outcome.ConditionFailed;
        if (!isSettled)
            return;
        PendingChanges = [.. PendingChanges.Where(one => one != change)];
        if (answer.IsDone && change.Table == AccountRows.Table)
            NoteLeagueInCloud(RowJson.Read(change.Values));
    }

    /// <summary>Tells again all changes that may not have arrived.</summary>
    /// <param name="stored">The player's row, if there is one.</param>
    private void UploadPendingChanges(Row? stored)
    {
        if (stored is not null)
            KeepHigherLeague(stored);
        foreach (var change in PendingChanges)
            Upload(change);
    }

    /// <summary>The player's row as it will be when the cloud has heard of all changes.</summary>
    private static Row WithPendingChanges(Row stored)
    {
        var row = new Row(stored);
        foreach (var change in PendingChanges.Where(one => one.Table == AccountRows.Table))
        {
            foreach (var (name, value) in RowJson.Read(change.Values))
                row[name] = value;
        }

        return row;
    }
}
