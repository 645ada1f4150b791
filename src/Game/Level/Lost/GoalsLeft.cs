using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What was left to do in a lost level. The windows that open after a loss show it in rows.</summary>
public static class GoalsLeft
{
    /// <summary>So many pieces are many. A player who lacks fewer has nearly won.</summary>
    public const int ManyPieces = 6;

    private const string Tick = "cheak-mark";

    /// <summary>The player has nearly won. Each percent of the boss's health counts like a piece.</summary>
    public static bool WasClose(IReadOnlyCollection<GoalLeft> goals) =>
        goals.Sum(goal => goal.Left) + RemainingBossHealth.Percent is > 0 and < ManyPieces;

    public static List<GoalLeft> Find()
    {
        var (screen, board) = (LevelScreen.Instance, Board.Instance);
        if (screen == null)
            return [];
        var goals = ShownGoal.In(screen.ObjectiveRoot);
        if (goals.Count > 0)
            return [.. goals.Select(goal => new GoalLeft(goal.Picture, goal.Count.ToIntOrDefault(0)))];

        // Points to reach have no row on the level's screen.
        var asksForPoints = board != null && board.Goals.IsOpen(Objective.Score);
        return asksForPoints ? [new GoalLeft(GoalIcons.Points, board!.Score.Target - board.Score.Points)] : [];
    }

    /// <summary>Makes a row for each goal: with the number of pieces that were left, or with a tick.</summary>
    /// <param name="template">A hidden row. The copies stand beside it.</param>
    public static List<SceneObject> AddRows(SceneObject template, IEnumerable<GoalLeft> goals)
    {
        List<SceneObject> rows = [];
        foreach (var (icon, left) in goals)
        {
            var row = template.Copy(template.Parent, active: true);
            row.LocalScale = Vector3.One;
            row.Require("Image").Require<ImageView>().Sprite = icon;

            var isReached = left < 1;
            var count = isReached ? "" : left.ToString("##,#", CultureInfo.InvariantCulture);
            row.Require("Text").Require<TextView>().Text = count;
            var tick = row.Require("img-status");
            tick.Require<ImageView>().Sprite = Tick;
            tick.SetActive(isReached);
            rows.Add(row);
        }

        return rows;
    }
}
