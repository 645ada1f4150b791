namespace Pelloria.Game;

/// <summary>
/// The pictures of cells and things, from back to front: as the game shows them, and as the editor does, which adds
/// marks to tell similar ones apart.
/// </summary>
public static class EditorPictures
{
    /// <summary>Most pictures that lie over each other.</summary>
    public const int Most = 5;

    /// <summary>What lies below all cells, and around those that start without a sweet.</summary>
    private const string Ground = "bgBox1",
        Rim = "editor-rim";

    /// <summary>How much is seen of cells that start without a sweet, and of ids that no level needs.</summary>
    private const float Faint = 0.5f;

    /// <summary>Ids without a meaning, which old levels have.</summary>
    private static readonly Dictionary<int, string> Meaningless = new()
    {
        [20] = "balloon_4",
        [113] = "Candy_1",
        [114] = "Candy_2",
    };

    /// <summary>
    /// Stacks of one to six layers. Those of one to three have other codes than those of four to six.
    /// </summary>
    private static readonly string[] LayerStacks =
    [
        "oneLayer",
        "twoLayer",
        "threeLayer",
        "fourLayer",
        "fiveLayer",
        "sixLayer",
    ];

    /// <summary>Ids that can be put on a cell, nothing first.</summary>
    public static IEnumerable<int> ThingIds =>
        ThingForm
            .All.Where(form => form.Id != ThingForm.NotInRows)
            .SelectMany(form => form.Ids)
            .Concat(Meaningless.Keys)
            .Order()
            .Prepend(0);

    /// <summary>
    /// Codes that a cell can have, and that of teleports. Snow is the troll's: nothing would break it.
    /// </summary>
    public static IEnumerable<int> CellCodes =>
        CellCode
            .All(code => CellCode.CanBeWritten(code) && code != CellCode.Snow)
            .Append(GameEditor.TeleportCode)
            .Order();

    // ---- Cells ----

    /// <summary>The pictures that a cell has in the game.</summary>
    public static string[] InGameOfCell(int code)
    {
        if (code is CellCode.Hole or CellCode.HoleWithoutFrame)
            return [];
        var look = CellLook.Of(code);
        string?[] pictures = [Ground, look.Jelly, look.Cover ?? OtherCover(code)];
        return [.. pictures.OfType<string>()];
    }

    /// <summary>
    /// The pictures that a cell has in the editor. Dots count the jelly. Cells that start without a sweet are faint and
    /// have a rim.
    /// </summary>
    public static EditorPicture[] LookOfCell(int code)
    {
        if (code == CellCode.HoleWithoutFrame)
            return [new("editor-wall")];
        if (code == CellCode.VacantPlain)
            return [new(Rim)];
        var (startsEmpty, jelly) = (StartsEmpty(code), CellLook.Of(code).JellyCount);
        var alpha = startsEmpty ? Faint : 1;
        var pictures = InGameOfCell(code).Select(name => new EditorPicture(name, alpha)).ToList();
        if (jelly > 0)
            pictures.Add(new($"editor-jelly-{jelly}"));
        if (startsEmpty)
            pictures.Add(new(Rim));
        return [.. pictures];
    }

    /// <summary>
    /// The pictures of a cell in a row or column that moves: a belt takes the place of the ground. Holes and walls have
    /// none.
    /// </summary>
    /// <param name="angle">Where the belt runs.</param>
    public static EditorPicture[] OnBelt(EditorPicture[] cell, float angle) =>
        cell switch
        {
            [{ Name: Ground }, .. var above] => [cell[0] with { Name = "pet", Angle = angle }, .. above],
            [{ Name: Rim }] => [new("pet", Faint, Angle: angle), .. cell],
            _ => cell,
        };

    /// <summary>Whether a cell starts without a sweet, and has a twin that starts with one.</summary>
    private static bool StartsEmpty(int code) =>
        !CellLook.HasSweet(code) && (CellCode.IsStone(code) || CellCode.IsSpreadJam(code) || CellCode.IsVacant(code));

    /// <summary>
    /// What lies on cells for which <see cref="CellLook"/> has no cover, because the game lays it there in another way.
    /// </summary>
    private static string? OtherCover(int code) =>
        code switch
        {
            >= CellCode.FirstLayerStack and <= CellCode.LastLayerStack => LayerStacks[code - CellCode.FirstLayerStack],
            >= CellCode.FirstVacantLayerStack and <= CellCode.LastVacantLayerStack => LayerStacks[
                code - CellCode.FirstVacantLayerStack + 3
            ],
            _ when CellCode.IsSpreadJam(code) => "spread-object",
            >= CellCode.FirstCloud and <= CellCode.LastCloud => $"cloud{code - CellCode.FirstCloud + 1}",
            CellCode.StarExit => "plate",
            CellCode.FrozenFruit => "FrozenFruit1",
            GameEditor.TeleportCode => "Teleport",
            _ => null,
        };

    // ---- Things ----

    /// <summary>The picture that a thing has in the game; none for an unknown id.</summary>
    public static string[] InGameOfThing(int id) =>
        ThingForm.Of(id) is { } form ? [form.PictureOf(id)]
        : Meaningless.TryGetValue(id, out var picture) ? [picture]
        : [];

    /// <summary>
    /// The pictures that a thing has in the editor. Where its own doesn't tell the colour, a small sweet does; a
    /// question mark stands for any colour.
    /// </summary>
    public static EditorPicture[] LookOfThing(int id)
    {
        if (Meaningless.TryGetValue(id, out var old))
            return [new(old, Faint)];
        if (ThingForm.Of(id) is not { } form)
            return [];
        var own = new EditorPicture(form.PictureOf(id));
        if (form.HasColours)
            return form.Picture.Contains("{c}") ? [own] : [own, new($"Candy_{form.ColourOf(id)}", Size: 0.5f)];
        // Their pictures are those of one colour, though they may get any.
        var looksColoured =
            form.Picture.StartsWith("Candy_", StringComparison.Ordinal)
            || form.Picture.StartsWith("balloon_", StringComparison.Ordinal);
        return looksColoured ? [own, new("editor-any")] : [own];
    }
}

/// <summary>A picture on a cell of the editor, and in the palettes.</summary>
public readonly record struct EditorPicture(string Name, float Alpha = 1, float Size = 1, float Angle = 0)
{
    internal static readonly EditorPicture None = new("");
}
