using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Makes the things that cover cells: jelly, walls, layers. Each gets its name in the plan, the <see cref="CellCode"/>
/// that it puts on its cells, and how many cells it covers in a level of usual length.
/// </summary>
public sealed partial record Thing
{
    private static void CoverCells(Draft draft, IReadOnlyList<Cell> cells, int code)
    {
        foreach (var cell in cells)
            draft.Codes[cell] = code;
    }

    private static Thing Jelly(string name, int code, int usualCount) =>
        new(name, usualCount, (draft, cells) =>
        {
            CoverCells(draft, cells, code);
            draft.AskFor(Objective.Jelly);
        })
        {
            Part = Part.Layer,
        };

    /// <param name="objective">The <see cref="Objective"/> that asks for it; null if levels never do.</param>
    private static Thing Cover(string name, int code, int usualCount, int? objective = null) =>
        new(name, usualCount, (draft, cells) =>
        {
            CoverCells(draft, cells, code);
            if (objective is { } asked)
                draft.AskFor(asked);
        })
        {
            Part = Part.Wall,
        };

    /// <param name="order">The <see cref="OrderId"/> that asks for all cells with this cover.</param>
    private static Thing OrderedCover(string name, int code, int usualCount, int order) =>
        new(name, usualCount, (draft, cells) =>
        {
            CoverCells(draft, cells, code);
            draft.Order(order, () => draft.Codes.Values.Count(other => other == code));
        })
        {
            Part = Part.Wall,
        };

    /// <summary>
    /// A cover that is thicker or thinner towards the sides of the board. Most are thin in the middle, so that players
    /// who look at the board before they begin open them there.
    /// </summary>
    /// <param name="codes">What it puts on its cells: the first one in the middle, the last one at the sides.</param>
    private static Thing Mixed(string name, int usualCount, int[] codes, int? objective = null, int? order = null) =>
        new(name, usualCount, (draft, cells) =>
        {
            CoverFromMiddle(draft, cells, codes);
            if (objective is { } asked)
                draft.AskFor(asked);
            if (cells.Any(cell => HasJellyToClear(draft.Codes[cell])))
                draft.AskFor(Objective.Jelly);
            if (order is { } wanted)
                draft.Order(wanted, () => draft.Codes.Values.Count(codes.Contains));
        })
        {
            Part = Part.Wall,
        };

    private static void CoverFromMiddle(Draft draft, IReadOnlyList<Cell> cells, int[] codes)
    {
        var farthest = Math.Max(1, cells.Max(draft.Outline.DistanceFromMiddle));
        foreach (var cell in cells)
        {
            var place = draft.Outline.DistanceFromMiddle(cell) * codes.Length / (farthest + 1);
            draft.Codes[cell] = codes[place];
        }
    }

    /// <summary>Levels ask for wafers, but not for the jelly under them.</summary>
    private static bool HasJellyToClear(int code) => !CellCode.IsWafer(code) && CellLook.Of(code).JellyCount > 0;
}
