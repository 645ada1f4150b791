using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>Names what the loser of a level had still to do.</summary>
internal static class OpenGoals
{
    /// <summary>Why the level is lost when a jelly monster has got to its saucer (JellyMonsterEscape.cs).</summary>
    private const string MonsterEscaped = "txt_lostMonster";

    private static readonly (int Goal, string Name)[] Names =
    [
        (Objective.Score, "score"),
        (Objective.Jelly, "jelly"),
        (Objective.Stone, "stone"),
        (Objective.Birds, "birds"),
        (Objective.Ingredients, "ingredients"),
        (Objective.Tray, "trays"),
        (Objective.Flowers, "dolls"),
    ];

    /// <returns>Such as "no move left: + jelly + order 21".</returns>
    internal static string Describe(Board board)
    {
        List<string> open = [];
        if (board.IsBeyondRescue)
            open.Add(board.LossReason == MonsterEscaped ? "a monster got away:" : "no move left:");
        open.AddRange(Names.Where(goal => board.Goals.IsOpen(goal.Goal)).Select(goal => goal.Name));
        if (board.Goals.IsOpen(Objective.BossHealth))
            open.Add($"boss, {board.BossStun.DamageInMove:0} % hit");
        if (board.Goals.IsOpen(Objective.Orders))
            foreach (var order in board.OpenOrders.All.Where(order => board.Goals.CountLeft(order.Id) > 0))
                open.Add(string.Create(CultureInfo.InvariantCulture, $"order {order.Id}"));
        return open.Count == 0 ? "other" : string.Join(" + ", open);
    }
}
