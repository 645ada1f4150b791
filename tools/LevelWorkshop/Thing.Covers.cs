using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Makes the things that cover cells: jelly, walls, layers.</summary>
public sealed partial record Thing
{
    private static void Cover(Draft draft, IReadOnlyList<Cell> cells, int code)
    {
        foreach (var cell in cells)
            draft.Codes[cell] = code;
    }

    private static Thing Jelly(string name, int code, int usual) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            draft.AskFor(Objective.Jelly);
        })
        {
            Part = Part.Layer,
        };

    /// <param name="objective">null if nobody asks for it.</param>
    private static Thing Cover(string name, int code, int usual, int? objective = null) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            if (objective is { } asked)
                draft.AskFor(asked);
        })
        {
            Part = Part.Wall,
        };

    private static Thing OrderedCover(string name, int code, int usual, int order) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            draft.Order(order, () => draft.Codes.Values.Count(other => other == code));
        })
        {
            Part = Part.Wall,
        };

    /// <summary>
    /// A cover whose layers change from the middle to the sides. Most are thin in the middle: whoever looks first opens
    /// them there.
    /// </summary>
    /// <param name="codes">From the middle to the sides.</param>
    private static Thing Mixed(string name, int usual, int[] codes, int? objective = null, int? order = null) =>
        new(name, usual, (draft, cells) =>
        {
            var widest = Math.Max(1, cells.Max(draft.Outline.DistanceFromMiddle));
            foreach (var cell in cells)
            {
                var step = draft.Outline.DistanceFromMiddle(cell) * codes.Length / (widest + 1);
                draft.Codes[cell] = codes[Math.Min(step, codes.Length - 1)];
            }

            if (objective is { } asked)
                draft.AskFor(asked);
            // The jelly under wafers is not asked for.
            if (cells.Select(cell => draft.Codes[cell]).Any(code => !CellCode.IsWafer(code) && HasJelly(code)))
                draft.AskFor(Objective.Jelly);
            if (order is { } wanted)
                draft.Order(wanted, () => draft.Codes.Values.Count(codes.Contains));
        })
        {
            Part = Part.Wall,
        };

    private static bool HasJelly(int code) => CellLook.Of(code).JellyCount > 0;
}
