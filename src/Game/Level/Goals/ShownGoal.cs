using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A goal as the level's screen shows it. The board keeps each kind of goal in a class of its own. Whoever wants to
/// know them all, in the same form, reads them from the screen.
/// </summary>
/// <param name="Row">The name of its row, from <see cref="ObjectiveRow"/>.</param>
/// <param name="Picture">The name of its picture.</param>
/// <param name="Count">What is left to do, such as "12".</param>
internal sealed record ShownGoal(string Row, string Picture, string Count)
{
    /// <param name="rows">What holds the rows. Null where a board is shown without its screen.</param>
    internal static List<ShownGoal> In(SceneObject? rows) =>
        rows == null ? [] : [.. rows.Children.Where(row => row.ActiveSelf).Select(Read)];

    private static ShownGoal Read(SceneObject row) =>
        new(
            row.Name,
            row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite,
            row.Require(ObjectiveRow.Count).Require<TextView>().Text
        );
}
