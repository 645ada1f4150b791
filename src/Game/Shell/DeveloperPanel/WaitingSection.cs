/*
 * Reads the input gate, the holds and the waiting routines afresh whenever the panel asks for
 * lines, so it stores nothing and needs no Refresh of its own.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells developers why the game takes no input, and lists the routines that wait for something.
/// </summary>
public sealed class WaitingSection : DeveloperSection
{
    public override string Title => "Waiting";

    /// <summary>
    /// Lower than the default of 100, so this tab stands before sections that keep the default.
    /// </summary>
    public override int SortOrder => 90;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var input = InputController.Instance;
        yield return new DeveloperLine(
            InputController.IsGateOpen ? "Taps reach the game" : $"Taps are kept from the game by {input.DisabledBy}"
        );
        yield return new DeveloperLine($"Over everything: {Write(input.Overlays)}", "look again", NotifyChanged);
        if (Board.Instance != null)
            yield return new DeveloperLine($"The board is held by: {Write(Board.Instance.Busy)}");
        // Routines with equal texts share one line, and sorting keeps the rows' order steady from
        // one look to the next.
        foreach (var routine in Stage.Current.Waiting.Distinct().Order())
            yield return new DeveloperLine(routine);
    }

    private static string Write(Holds holds) => holds.Any ? $"{holds}" : "nothing";
}
