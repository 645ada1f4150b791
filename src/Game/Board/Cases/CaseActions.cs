using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a case does to its board, through the routines that a player's touch starts.</summary>
public static class CaseActions
{
    /// <summary>The routines that carry out an armed power on the cell under the pointer.</summary>
    private static readonly Dictionary<string, string> Powers = new()
    {
        ["1"] = "WrapPower",
        ["2"] = "HammerPower",
        ["3"] = "swappingProcess",
        ["4"] = "FillTheTrayPower",
        ["6"] = "RocketBoxPower",
        ["11"] = "CookieBreakerPower",
    };

    public static bool IsAction(string word) => word is "swipe" or "hit" or "power" or "fall";

    /// <summary>Begins an action. The input is shut until the game opens it again: then the board has come to rest.</summary>
    public static void Start(GamePlay board, CaseLine line)
    {
        board.setVarBeforeMove();
        var words = line.Arguments;
        switch (line.Word)
        {
            case "swipe":
                Swipe(board, BoardBuilder.CellOf(board, words[0]), words[1]);
                break;
            case "hit":
                board.addToMatchedBlock([BoardBuilder.CellOf(board, words[0])], true, 0, false, false);
                board.StartRoutine(board.EndPower());
                break;
            case "power":
                UsePower(words[0], BoardBuilder.CellOf(board, words[2]));
                break;
            case "fall":
                board.affectedColumns = [.. Enumerable.Range(0, board.TotalColumnCount)];
                board.StartRoutine(board.EndPower());
                break;
            default:
                throw new FormatException($"\"{line.Word}\" is no action");
        }
    }

    private static void Swipe(GamePlay board, BlockManager from, string direction)
    {
        var to = direction switch
        {
            "up" => from._UpAdjacentBlock,
            "down" => from._DownAdjacentBlock,
            "left" => from._LeftAdjacentBlock,
            "right" => from._RightAdjacentBlock,
            _ => throw new FormatException($"no direction {direction}"),
        };
        if (to is null) throw new FormatException("the swipe leaves the board");
        board.TouchSwipeDirection = direction is "up" or "down" ? GamePlay.VerticalSwipe : GamePlay.HorizontalSwipe;
        board.StartRoutine(board.SwipeThisCandys(from, to, true, true));
    }

    private static void UsePower(string id, BlockManager cell)
    {
        if (!Powers.TryGetValue(id, out var routine) || typeof(GameProcess).GetMethod(routine) is not { } method)
            throw new FormatException($"there is no power {id}");
        var place = Stage.Current.View.ToPixel(new Vector2(cell._Block.Position.X, cell._Block.Position.Y));
        Stage.Current.Service<InputService>().Press(InputService.Mouse, place);
        GameProcess.instance!.StartRoutine(routine, method.GetParameters().Length > 0 ? true : null);
    }
}
