/*
 * Reads the input gate, the overlays, the board and the waiting routines anew whenever the lines
 * are enumerated, and stores nothing itself.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Why the game takes no input, and what will go on by itself.</summary>
public sealed class WaitingSection : DeveloperSection
{
    public override string Title => "Waiting";

    public override int Place => 90;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var board = Board.Instance;
        yield return new DeveloperLine(
            $"The gate is {(InputController.IsGateOpen ? "open" : "shut by " + InputController.Instance.ShutBy)}"
        );
        yield return new DeveloperLine(
            $"Over everything: {Write(InputController.Instance.Overlays)}",
            "look again",
            () => Changed()
        );
        // The line is left out while there is no board.
        if (board != null)
            yield return new DeveloperLine($"The board is held by: {Write(board.Busy)}");
        // Routines with the same text share one line, so there can be fewer lines than routines
        // waiting.
        foreach (var routine in Stage.Current.Waiting.Distinct().Order())
            yield return new DeveloperLine(routine);
    }

    private static string Write(Holds holds) => holds.Any ? $"{holds}" : "nothing";
}
