using System.Globalization;
using System.Text.Json;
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

    private const string IdColumn = "Unique_Id",
        LeagueColumn = "CurrentLeague";

    /// <summary>Settings key: the league that the player's row had when it was last heard of.</summary>
    private const string SeenLeagueKey = "CurrentLeagueInCloud";

    /// <summary>Some values for one row of the cloud.</summary>
    /// <param name="Number">Tells it from an older one that says the same.</param>
    /// <param name="Table">Where the row stands.</param>
    /// <param name="Key">The row's key, as <see cref="RowJson"/> writes it. The player's id in it is empty, and filled
    /// in last: it may change until then.</param>
    /// <param name="Values">The values, written like the key.</param>
    private sealed record PendingChange(int Number, string Table, string Key, string Values)
    {
        /// <summary>
        /// Reads what <see cref="ToString"/> has written. None if the line was damaged on disk: the others must still
        /// be told.
        /// </summary>
        internal static PendingChange? Read(string line)
        {
            try
            {
                return
                    line.Split('\t') is [var number, var table, var key, var values]
                    && RowJson.Read(key).Count > 0
                    && RowJson.Read(values).Count > 0
                    ? new PendingChange(number.ToIntOrDefault(0), table, key, values)
                    : null;
            }
            catch (Exception e) when (e is JsonException or InvalidOperationException)
            {
                return null;
            }
        }

        public override string ToString() =>
            string.Create(CultureInfo.InvariantCulture, $"{Number}\t{Table}\t{Key}\t{Values}");

        /// <summary>Writes the change into the row that goes on for the player. Runs beside the game.</summary>
        /// <returns>Usually none. Otherwise nothing was written: the row with this id has to be joined with the
        /// player's first.</returns>
        internal async Task<string?> Upload(ITables tables, string player)
        {
            var rows = new AccountRows(tables);
            var heir = await rows.Find(player).ConfigureAwait(false) ?? player;
            var (key, values) = (Fill(Key, heir), Fill(Values, heir));
            // An address may have had its first login on two devices before the cloud heard of either.
            if (
                Table == MailTable
                && await FindOwner(tables, rows, key).ConfigureAwait(false) is { } owner
                && owner != heir
            )
                return owner;
            // If the player's own row has ended, the one that goes on keeps a higher league.
            var isLeagueOfEnded = heir != player && values.ContainsKey(LeagueColumn);
            if (
                isLeagueOfEnded
                && await tables.Load(Table, key).ConfigureAwait(false) is { } stored
                && LeagueIn(stored) > LeagueIn(values)
            )
                values[LeagueColumn] = stored[LeagueColumn];
            // In the other tables rows are only updated: they are made elsewhere, with all their values.
            if (Table == PurchaseTable)
                await tables.Save(Table, new Row(key.Concat(values))).ConfigureAwait(false);
            else
                await tables
                    .Update(Table, key, [.. values.Select(one => Change.Set(one.Key, one.Value))], MustExist(key))
                    .ConfigureAwait(false);
            return null;
        }

        /// <summary>The id of the player to whom an account by e-mail leads; none if it leads to nobody.</summary>
        private static async Task<string?> FindOwner(ITables tables, AccountRows rows, Row accountKey) =>
            await tables.Load(MailTable, accountKey).ConfigureAwait(false) is { } account
                ? await rows.Find(account.Text(IdColumn)).ConfigureAwait(false)
                : null;

        /// <summary>A row from its text, with the id of whoever it is about.</summary>
        private static Row Fill(string text, string player)
        {
            var row = RowJson.Read(text);
            if (row.ContainsKey(IdColumn))
                row[IdColumn] = player;
            return row;
        }
    }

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
        var (known, row) = (PendingChanges, RowJson.Write(key));
        var note = new PendingChange(known.Length > 0 ? known[^1].Number + 1 : 1, table, row, RowJson.Write(values));
        // Older notes of the same values are dropped.
        PendingChanges = [.. AllBut(known, table, row, values.Keys), note];
        return note;
    }

    /// <summary>The notes without some columns of one row. A note with no other columns goes.</summary>
    private static IEnumerable<PendingChange> AllBut(
        IEnumerable<PendingChange> notes,
        string table,
        string key,
        ICollection<string> columns
    )
    {
        return notes.Select(Rest).OfType<PendingChange>();

        PendingChange? Rest(PendingChange one)
        {
            if (one.Table != table || one.Key != key)
                return one;
            var rest = new Row(RowJson.Read(one.Values).Where(old => !columns.Contains(old.Key)));
            return rest.Count > 0 ? one with { Values = RowJson.Write(rest) } : null;
        }
    }

    /// <summary>Notes a change of the player's profile row.</summary>
    private static PendingChange AddPlayerChange(Row values) => AddPendingChange(AccountRows.Table, PlayersRow, values);

    private static Row PlayersRow => new() { [IdColumn] = "" };

    /// <summary>Drops the name that a guest has chosen: the account that they have logged in to has one.</summary>
    private static void ForgetGuestName() =>
        PendingChanges = [.. AllBut(PendingChanges, AccountRows.Table, RowJson.Write(PlayersRow), ["UserName"])];

    /// <summary>Tells the cloud of a change, and drops the note once it has arrived.</summary>
    /// <param name="note">The change.</param>
    /// <param name="told">Hears how it ended.</param>
    private void Upload(PendingChange note, Action<Outcome>? told = null)
    {
        // Without an id there is no row yet. Somebody else may play by now.
        if (UserProfile.PlayerId is not { Length: > 0 } player || !PendingChanges.Contains(note))
            return;
        var takeAnswer = IfSamePlayer<Answer<string?>>(answer =>
        {
            if (answer.Value is { } other)
            {
                // The change is told again once the two rows are one.
                KnownRows.NoteJoining(other);
                RequireSync();
                return;
            }

            // Without a row there is nothing to update: one that is made later will have all this.
            if (answer.Outcome is not (Outcome.Done or Outcome.ConditionFailed))
                return;
            PendingChanges = [.. PendingChanges.Where(one => one != note)];
            if (answer.IsDone && note.Table == AccountRows.Table)
                SeeLeague(RowJson.Read(note.Values));
        });
        Online.Ask(
            $"tell {note.Table}",
            services => note.Upload(services.Tables, player),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(PendingChangesKey, $" {note.Table}: {answer.Outcome}");
                takeAnswer(answer);
                told?.Invoke(answer.Outcome);
            },
            isWrite: true
        );
    }

    /// <summary>Tells again all changes that may not have arrived.</summary>
    /// <param name="stored">The player's row, if there is one.</param>
    private void TellAgain(Row? stored)
    {
        if (stored is not null)
            KeepHigherLeague(stored);
        foreach (var note in PendingChanges)
            Upload(note);
    }

    /// <summary>The player's row as it will be when the cloud has heard of all changes.</summary>
    private static Row WithPendingChanges(Row stored)
    {
        var row = new Row(stored);
        foreach (var note in PendingChanges.Where(one => one.Table == AccountRows.Table))
            foreach (var (name, value) in RowJson.Read(note.Values))
                row[name] = value;
        return row;
    }

    /// <summary>
    /// If another device has changed the player's league since this one last heard of it, the higher league counts: the
    /// change that waits here may be old.
    /// </summary>
    private static void KeepHigherLeague(Row stored)
    {
        var (own, cloud) = (LeagueIn(WithPendingChanges(stored)), LeagueIn(stored));
        var hasChangedElsewhere = Settings.GetInt(SeenLeagueKey) != (int)cloud;
        if (hasChangedElsewhere && cloud > own)
            AddPlayerChange(new Row { [LeagueColumn] = cloud.ToString() });
        SeeLeague(stored);
    }

    /// <summary>0 if the row names no league.</summary>
    private static LeagueType LeagueIn(Row row) => LeagueManager.ParseLeague(row.Text(LeagueColumn));

    /// <summary>Notes the league that the player's row has.</summary>
    private static void SeeLeague(Row row)
    {
        if (LeagueIn(row) is not 0 and var league)
            Settings.SetInt(SeenLeagueKey, (int)league);
    }
}
