using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a written board asks of the player: its moves or seconds, and its objectives.</summary>
public sealed partial class BoardBuilder
{
    public const int DefaultMoves = 30;

    private static readonly Dictionary<string, int> ObjectiveNames = typeof(Objective)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .ToDictionary(
            field => field.Name,
            field => (int)field.GetRawConstantValue()!,
            StringComparer.OrdinalIgnoreCase
        );

    /// <summary>The objective rows that a written board has in any case. It has one more for each order.</summary>
    private static readonly string[] FixedObjectiveRows =
    [
        ObjectiveRow.Jelly,
        ObjectiveRow.Stone,
        ObjectiveRow.Ingredients,
        ObjectiveRow.Trays,
        ObjectiveRow.Flowers,
        ObjectiveRow.Birds,
    ];

    private void SetRules()
    {
        screen.BeginWithMoves(DefaultMoves);
        foreach (var line in setUp)
            SetRule(line.Word, line.Arguments);

        // A level without objectives would be won by its first move.
        if (!Enumerable.Range(0, Objective.Count).Any(board.Goals.IsOpen))
            AskForScore(int.MaxValue);

        if (!board.LevelClock.CountsMoves)
            screen.BeginWithoutMoves();
        board.Jelly.Begin();
        board.Stones.Begin();
    }

    private void SetRule(string rule, string[] words)
    {
        switch (rule)
        {
            case "moves":
                screen.BeginWithMoves(Number(words[0]));
                break;
            case "mode":
                board.LevelClock.SetMode(words[0]);
                break;
            case "seconds":
                board.LevelClock.CountFrom(Number(words[0]));
                break;
            case "refill":
                board.ColourBag.DrawInOrder(words.Select(Number));
                break;
            case "target":
                AskForScore(Number(words[0]));
                break;
            case "objectives":
                foreach (var word in words)
                    board.Goals.Open(ObjectiveNames.TryGetValue(word, out var objective) ? objective : Number(word));
                break;
            case "orders":
                foreach (var order in words.Select(word => word.Split('=')))
                    board.Goals.AddOrder(Number(order[0]), Number(order[1]));
                break;
        }
    }

    private void AskForScore(int target)
    {
        board.Score.SetTarget(target);
        board.Goals.Open(Objective.Score);
    }

    /// <summary>Does what a level does when the player may begin.</summary>
    private void HandOver()
    {
        board.Grid.Complete();
        foreach (var row in FixedObjectiveRows)
            AddObjectiveRow(row);
        foreach (var order in board.Goals.Orders)
            AddObjectiveRow(ObjectiveRow.OfOrder(order));
        board.GoalPanel.Open(screen.ObjectiveRoot);

        foreach (var mine in board.Grid.CellsWhere(cell => Board.HoldsKind(cell, PieceKind.Mine)))
            board.MineGroups.AddMine(mine);
        board.MineGroups.FindAll();

        // The board stays as it is written until the first move.
        board.Turn.EndFirstSettling();
        board.Turn.Finish();
        board.Unsettled.ExpectNoGaps();
        // Specials that were made for the board have brought points.
        board.Score.Begin();
        board.Score.Reveal();

        board.Object.Add<HintFinder>();
        EngineObject.Destroy(reader);
        InputController.Instance.EnableInput();
        board.LevelClock.StartTimer();
    }

    private void AddObjectiveRow(string name)
    {
        var row = new SceneObject(name, screen.ObjectiveRoot);
        new SceneObject(ObjectiveRow.Count, row).Add<TextView>();
        new SceneObject("img-status", new SceneObject(ObjectiveRow.Icon, row));
    }
}
