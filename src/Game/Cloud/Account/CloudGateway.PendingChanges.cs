using System.Globalization;
using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the cloud must learn is told until it knows: a request may fail, or the game end before the answer.</summary>
public sealed partial class CloudGateway
{
    private const string PendingChangesKey = "StillToTell", IdColumn = "Unique_Id", LeagueColumn = "CurrentLeague";

    /// <summary>Settings key: the league that the player's row had when it was last heard of.</summary>
    private const string SeenLeagueKey = "CurrentLeagueInCloud";

    /// <summary>A part of a row. Key and values are rows, too; the player's id in them is filled in last, as it may change until then.</summary>
    /// <param name="Number">Tells it from an older one that says the same.</param>
    private sealed record PendingChange(int Number, string Table, string Key, string Values)
    {
        /// <summary>None if the line was damaged on disk: the others must still be told.</summary>
        internal static PendingChange? Read(string line)
        {
            try
            {
                return line.Split('\t') is [var number, var table, var key, var values] && RowJson.Read(key).Count > 0 && RowJson.Read(values).Count > 0
                    ? new PendingChange(number.ToIntOrDefault(0), table, key, values)
                    : null;
            }
            catch (Exception e) when (e is JsonException or InvalidOperationException)
            {
                return null;
            }
        }

        public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Number}\t{Table}\t{Key}\t{Values}");

        /// <returns>Usually none. Otherwise nothing was uploaded: this row has to be joined with the player's first.</returns>
        internal async Task<string?> Upload(ITables tables, string player)
        {
            // The player's row may have ended since. The one that goes on for it keeps a higher league.
            var rows = new AccountRows(tables);
            var heir = await rows.Find(player).ConfigureAwait(false) ?? player;
            var (key, values) = (Fill(Key, heir), Fill(Values, heir));
            // An address may have had its first login on two devices before the cloud heard of either.
            if (Table == MailTable && await tables.Load(Table, key).ConfigureAwait(false) is { } account
                && await rows.Find(account.Text(IdColumn)).ConfigureAwait(false) is { } other && other != heir) return other;
            if (heir != player && values.ContainsKey(LeagueColumn) && await tables.Load(Table, key).ConfigureAwait(false) is { } stored
                && LeagueManager.ParseLeague(stored.Text(LeagueColumn)) > LeagueManager.ParseLeague(values.Text(LeagueColumn))) values[LeagueColumn] = stored[LeagueColumn];
            // In the other tables rows are only updated: they are made elsewhere, with all their values.
            if (Table == PurchaseTable) await tables.Save(Table, new Row(key.Concat(values))).ConfigureAwait(false);
            else await tables.Update(Table, key, [.. values.Select(one => Change.Set(one.Key, one.Value))], MustExist(key)).ConfigureAwait(false);
            return null;
        }

        private static Row Fill(string text, string player)
        {
            var row = RowJson.Read(text);
            if (row.ContainsKey(IdColumn)) row[IdColumn] = player;
            return row;
        }
    }

    private static PendingChange[] PendingChanges
    {
        get => [.. Settings.GetText(PendingChangesKey).Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(PendingChange.Read).OfType<PendingChange>()];
        set
        {
            if (value.Length > 0) Settings.SetText(PendingChangesKey, string.Join('\n', value.AsEnumerable()));
            else Settings.Delete(PendingChangesKey);
        }
    }

    /// <summary>To be called in the frame of the change, so that both are saved together. The next synchronisation uploads it, unless <see cref="Upload(PendingChange, Action{Outcome}?)"/> does before.</summary>
    private static PendingChange AddPendingChange(string table, Row key, Row values)
    {
        var (known, row) = (PendingChanges, RowJson.Write(key));
        var note = new PendingChange(known.Length > 0 ? known[^1].Number + 1 : 1, table, row, RowJson.Write(values));
        // Older notes of the same values are dropped.
        PendingChanges = [.. AllBut(known, table, row, values.Keys), note];
        return note;
    }

    private static IEnumerable<PendingChange> AllBut(IEnumerable<PendingChange> notes, string table, string key, ICollection<string> columns)
    {
        return notes.Select(Rest).OfType<PendingChange>();

        PendingChange? Rest(PendingChange one)
        {
            if (one.Table != table || one.Key != key) return one;
            var rest = new Row(RowJson.Read(one.Values).Where(old => !columns.Contains(old.Key)));
            return rest.Count > 0 ? one with { Values = RowJson.Write(rest) } : null;
        }
    }

    /// <summary>The same for the player's profile row.</summary>
    private static PendingChange AddPlayerChange(Row values) => AddPendingChange(AccountRows.Table, PlayersRow, values);

    private static Row PlayersRow => new() { [IdColumn] = "" };

    /// <summary>The account that a guest has logged in to has a name.</summary>
    private static void ForgetGuestName() => PendingChanges = [.. AllBut(PendingChanges, AccountRows.Table, RowJson.Write(PlayersRow), ["UserName"])];

    private void Upload(PendingChange note, Action<Outcome>? told = null)
    {
        // Without an id there is no row yet. Somebody else may play by now.
        if (UserProfile.PlayerId is not { Length: > 0 } player || !PendingChanges.Contains(note)) return;
        var known = IfSamePlayer<Answer<string?>>(answer =>
        {
            if (answer.Value is { } other)
            {
                // It is told again once they are one.
                KnownRows.Join(other);
                RequireSync();
                return;
            }

            // Without a row there is nothing to update: one that is made later will have all this.
            if (answer.Outcome is not (Outcome.Done or Outcome.ConditionFailed)) return;
            PendingChanges = [.. PendingChanges.Where(one => one != note)];
            if (answer.IsDone && note.Table == AccountRows.Table) SeeLeague(RowJson.Read(note.Values));
        });
        Online.Ask($"tell {note.Table}", services => note.Upload(services.Tables, player), answer =>
        {
            if (!answer.IsDone) WriteLog(PendingChangesKey, $" {note.Table}: {answer.Outcome}");
            known(answer);
            told?.Invoke(answer.Outcome);
        }, isWrite: true);
    }

    /// <summary>Tells again what may not have arrived.</summary>
    /// <param name="stored">The player's row, if there is one.</param>
    private void TellAgain(Row? stored)
    {
        if (stored is not null) KeepHigherLeague(stored);
        foreach (var note in PendingChanges) Upload(note);
    }

    /// <summary>The player's row as it will be.</summary>
    private static Row WithPendingChanges(Row stored)
    {
        var row = new Row(stored);
        foreach (var note in PendingChanges.Where(one => one.Table == AccountRows.Table))
            foreach (var (name, value) in RowJson.Read(note.Values)) row[name] = value;
        return row;
    }

    /// <summary>If another device has changed the league since, the higher one counts: news from here may be old.</summary>
    private static void KeepHigherLeague(Row stored)
    {
        var (own, cloud) = (LeagueManager.ParseLeague(WithPendingChanges(stored).Text(LeagueColumn)), LeagueManager.ParseLeague(stored.Text(LeagueColumn)));
        if (cloud > own && Settings.GetInt(SeenLeagueKey) != (int)cloud) AddPlayerChange(new Row { [LeagueColumn] = cloud.ToString() });
        SeeLeague(stored);
    }

    private static void SeeLeague(Row row)
    {
        if (LeagueManager.ParseLeague(row.Text(LeagueColumn)) is not 0 and var league) Settings.SetInt(SeenLeagueKey, (int)league);
    }
}
