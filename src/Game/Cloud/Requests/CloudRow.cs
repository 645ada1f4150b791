using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Changes rows of the cloud, and names what many tables have in common.</summary>
internal static class CloudRow
{
    internal const string IdColumn = "Unique_Id";

    /// <summary>Stands in the cloud's rows where a text is missing.</summary>
    internal const string MissingText = "NA";

    internal static Row KeyOfPlayer => new() { [IdColumn] = UserProfile.PlayerId };

    /// <summary>
    /// Changes attributes of a row without reading it first. A row that is not there is not made; what fails is lost.
    /// </summary>
    internal static void Update(string table, Row key, Change[] changes, Action? done = null) =>
        Online.Ask(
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
    /// Tests whether the row exists: a missing text fails, and a missing number counts as 0, which no key is.
    /// </summary>
    internal static Test[] MustExist(Row key) => [.. key.Select(part => new Test(part.Key, Comparison.Is, part.Value))];
}
