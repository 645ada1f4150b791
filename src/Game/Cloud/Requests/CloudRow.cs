using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the rows of many tables in the cloud have in common, and a way to change one.</summary>
internal static class CloudRow
{
    internal const string IdColumn = "Unique_Id";

    /// <summary>Stands in the cloud's rows where a text is missing.</summary>
    internal const string MissingText = "NA";

    /// <summary>The present day as rows write it, such as "2027-01-02".</summary>
    internal static string Today => Clock.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    internal static Row KeyOfPlayer => new() { [IdColumn] = UserProfile.PlayerId };

    /// <summary>
    /// Changes columns of a row without reading it first. If there is no such row, or the request fails, nothing
    /// happens, and it is not tried again.
    /// </summary>
    internal static void Update(string table, Row key, Change[] changes, Action? done = null) =>
        Online.Send(
            $"count in {table}",
            services => services.Tables.Update(table, key, changes, MustExist(key)),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure($"count in {table}", answer.Outcome);
                else
                    done?.Invoke();
            }
        );

    /// <summary>
    /// Conditions for a change, which hold only if the row is there: without them the change would make a row.
    /// </summary>
    internal static Test[] MustExist(Row key) => [.. key.Select(part => new Test(part.Key, Comparison.Is, part.Value))];
}
