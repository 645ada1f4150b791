namespace Pelloria.Game;

/// <summary>The ids that the palettes of the level editor offer.</summary>
public static class PaletteIds
{
    /// <summary>
    /// Stands among the codes of the cells for a teleport. It is no code of a cell: whoever paints it marks the cell as
    /// the next end.
    /// </summary>
    public const int Teleport = 60;

    /// <summary>Codes that a cell can have, and <see cref="Teleport"/>.</summary>
    public static IEnumerable<int> Cells =>
        CellCode
            // The boss lays snow during play. On a cell of the level itself, no hit could break it.
            .All(code => CellCode.CanBeWritten(code) && code != CellCode.Snow)
            .Append(Teleport)
            .Order();

    /// <summary>Ids that can stand on a cell, nothing first.</summary>
    public static IEnumerable<int> Things =>
        ThingForm
            .All.Where(form => form.Id != ThingForm.NoLevelId)
            .SelectMany(form => form.Ids)
            // Old levels have these, so makers can pick and paint them, too.
            .Concat(ThingPictures.Meaningless.Keys)
            .Order()
            .Prepend(BoardPainter.NoThing);
}
