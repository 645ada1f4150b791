namespace Pelloria.Platform;

/// <summary>
/// Raises counters that a row holds as texts. The service cannot add to a text, but whoever made the row by hand may
/// have written its counters so.
/// </summary>
internal static class TextCounters
{
    /// <summary>Makes the changes. If the service refuses them, text counters become numbers first.</summary>
    internal static async Task Update(ITables tables, string table, Row key, Change[] changes, Test[] conditions)
    {
        try
        {
            await tables.Update(table, key, changes, conditions).ConfigureAwait(false);
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.Refused)
        {
            if (!await TurnIntoNumbers(tables, table, key, changes).ConfigureAwait(false))
                throw;
            await tables.Update(table, key, changes, conditions).ConfigureAwait(false);
        }
    }

    /// <returns>False if no counter that is to be raised is a text.</returns>
    private static async Task<bool> TurnIntoNumbers(ITables tables, string table, Row key, Change[] changes)
    {
        var row = await tables.Load(table, key).ConfigureAwait(false) ?? [];
        var raised = changes
            .Where(change => change.Kind is ChangeKind.Increment or ChangeKind.AddOrCreate)
            .Select(change => change.Name);
        var texts = row.Where(one => !one.Value.IsNumber && raised.Contains(one.Key)).ToArray();
        if (texts.Length == 0)
            return false;

        Change[] toNumbers = [.. texts.Select(one => Change.Set(one.Key, row.Number(one.Key)))];
        // Another device may have done the same meanwhile, and counted on.
        Test[] areUnchanged = [.. texts.Select(one => new Test(one.Key, Comparison.Is, one.Value))];
        await tables.Update(table, key, toNumbers, areUnchanged).ConfigureAwait(false);
        return true;
    }
}
