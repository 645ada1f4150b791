using System.Diagnostics.CodeAnalysis;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The fields of the <see cref="LevelDownloadScreen"/>, in which makers of levels type which ones they want. Either the
/// fields for common levels are seen, or those for levels of events.
/// </summary>
/// <param name="fields">As the template "LevelManager" lists them: first and last level, first and last set, first and
/// last tier, and the size of the event.</param>
internal sealed class DownloadFields(List<InputField> fields)
{
    private readonly NumberField firstLevel = new(fields[0], number: 1),
        lastLevel = new(fields[1], number: 5000);

    private readonly NumberField firstSet = new(fields[2], number: 1),
        lastSet = new(fields[3], number: 1),
        firstTier = new(fields[4], number: 1),
        lastTier = new(fields[5], number: 1);

    /// <summary>How many levels the event has: five or ten.</summary>
    private readonly NumberField eventSize = new(fields[6], number: 5);

    private NumberField[] All => [firstLevel, lastLevel, firstSet, lastSet, firstTier, lastTier, eventSize];

    /// <summary>The names of the common levels that were typed.</summary>
    internal IEnumerable<string> CommonLevels => LevelNames.InAllForms(Range(firstLevel, lastLevel));

    internal IEnumerable<string> EventLevels =>
        LevelNames.OfEvent(eventSize.Number, sets: Range(firstSet, lastSet), tiers: Range(firstTier, lastTier));

    internal void Show()
    {
        foreach (var field in All)
            field.Show();
    }

    /// <param name="wrongText">The first number that is too large. The fields take nothing but digits.</param>
    /// <returns>Whether all fields have numbers.</returns>
    internal bool TryRead([NotNullWhen(false)] out string? wrongText)
    {
        wrongText = Array.Find(All, field => !field.TryRead())?.Typed;
        return wrongText is null;
    }

    /// <summary>All numbers from the first to the last; none if the last is smaller.</summary>
    private static IEnumerable<int> Range(NumberField first, NumberField last) =>
        Enumerable.Range(first.Number, Math.Max(last.Number - first.Number + 1, 0));
}
