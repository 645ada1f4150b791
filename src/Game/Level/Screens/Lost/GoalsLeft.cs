using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What was left to do in a lost level. The windows that open after a loss show it in rows.</summary>
public static class GoalsLeft
{
    /// <summary>With fewer pieces left, the player has nearly won.</summary>
    public const int ManyPieces = 6;

    private const string Tick = "cheak-mark";

    /// <summary>The player has nearly won. Each percent of the boss's health counts like a piece.</summary>
    public static bool WasClose(IReadOnlyCollection<GoalLeft> goals) =>
        goals.Sum(goal => goal.Left) + BossLeft.Percent is > 0 and < ManyPieces;

    /// <summary>The goals in the head of the level's screen, as its rows show them.</summary>
    public static IEnumerable<GoalLeft> ReadFromScreen()
    {
        var (screen, board) = (LevelScreen.Instance, Board.Instance);
        if (screen == null || screen.ObjectiveRoot == null)
            yield break;
        var hasRows = false;
        foreach (var row in screen.ObjectiveRoot.Children.Where(row => row.ActiveSelf))
        {
            hasRows = true;
            var icon = row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite;
            var left = row.Require(ObjectiveRow.Count).Require<TextView>().Text.ToIntOrDefault(0);
            yield return new GoalLeft(icon, left);
        }

        // A level that only asks for points has no row there.
        if (!hasRows && board != null && board.Goals.IsOpen(Objective.Score))
            yield return new GoalLeft(GoalIcons.Points, board.Score.Target - board.Score.Points);
    }

    /// <summary>Makes a row for each goal: with the number of pieces that were left, or with a tick.</summary>
    /// <param name="template">A hidden row. Its children are the picture, the number and the tick. The copies stand
    /// beside it.</param>
    public static List<SceneObject> AddRows(SceneObject template, IEnumerable<GoalLeft> goals)
    {
        List<SceneObject> rows = [];
        foreach (var (icon, left) in goals)
        {
            var row = template.Copy(template.Parent, active: true);
            rows.Add(row);
            row.LocalScale = System.Numerics.Vector3.One;
            var (picture, number, tick) = (row.Children[0], row.Children[1], row.Children[2]);
            var isReached = left < 1;
            picture.Require<ImageView>().Sprite = icon;
            number.Require<TextView>().Text = isReached ? "" : left.ToString("##,#", CultureInfo.InvariantCulture);
            tick.SetActive(isReached);
            tick.Require<ImageView>().Sprite = Tick;
        }

        return rows;
    }
}
