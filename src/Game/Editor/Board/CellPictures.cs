namespace Pelloria.Game;

/// <summary>
/// The pictures of cells, from back to front: as the game shows them, and as the level editor does, which adds marks to
/// tell similar ones apart.
/// </summary>
public static class CellPictures
{
    /// <summary>What lies below all cells, and around those that start without a sweet.</summary>
    private const string Ground = "bgBox1",
        Rim = "editor-rim";

    /// <summary>How much is seen of cells that start without a sweet.</summary>
    private const float Faint = 0.5f;

    /// <summary>Stacks of one to six layers.</summary>
    private static readonly string[] LayerStacks =
    [
        "oneLayer",
        "twoLayer",
        "threeLayer",
        "fourLayer",
        "fiveLayer",
        "sixLayer",
    ];

    /// <summary>Gaps and walls have none.</summary>
    public static string[] InGame(int code)
    {
        if (code is CellCode.Hole or CellCode.HoleWithoutFrame)
            return [];
        var look = CellLook.Of(code);
        string?[] pictures = [Ground, look.Jelly, look.Cover ?? OtherCover(code)];
        return [.. pictures.OfType<string>()];
    }

    /// <summary>Dots count the jelly. Cells that start without a sweet are faint and have a rim.</summary>
    public static EditorPicture[] InEditor(int code)
    {
        if (code == CellCode.HoleWithoutFrame)
            return [new("editor-wall")];
        if (code == CellCode.VacantPlain)
            return [new(Rim)];
        var startsEmpty = StartsEmpty(code);
        var pictures = InGame(code).Select(name => new EditorPicture(name, startsEmpty ? Faint : 1)).ToList();
        var jelly = CellLook.Of(code).JellyCount;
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
    /// <param name="cell">Its pictures without the belt.</param>
    /// <param name="angle">Where the belt runs.</param>
    internal static EditorPicture[] OnBelt(EditorPicture[] cell, float angle)
    {
        // The picture of a conveyor belt has this old name.
        const string belt = "pet";
        return cell switch
        {
            [{ Name: Ground }, .. var above] => [cell[0] with { Name = belt, Angle = angle }, .. above],
            // A plain cell that starts empty is nothing but a rim.
            [{ Name: Rim }] => [new(belt, Faint, Angle: angle), .. cell],
            _ => cell,
        };
    }

    /// <summary>Whether a cell starts without a sweet, and has a twin that starts with one.</summary>
    private static bool StartsEmpty(int code) =>
        !StartSweets.AreOn(code) && (CellCode.IsStone(code) || CellCode.IsSpreadJam(code) || CellCode.IsVacant(code));

    /// <summary>
    /// What lies on cells for which <see cref="CellLook"/> has no cover, because the game lays it there in another way.
    /// </summary>
    private static string? OtherCover(int code)
    {
        if (CellCode.IsLayerStack(code))
            return LayerStacks[LayersOf(code) - 1];
        if (CellCode.IsSpreadJam(code))
            return "spread-object";
        if (CellCode.IsCloud(code))
            return $"cloud{code - CellCode.FirstCloud + 1}";
        return code switch
        {
            CellCode.StarExit => "plate",
            CellCode.FrozenFruit => "FrozenFruit1",
            PaletteIds.Teleport => "Teleport",
            _ => null,
        };
    }

    /// <summary>
    /// How many layers a stack has. Three codes stand for one to three, three others for four to six.
    /// </summary>
    internal static int LayersOf(int code)
    {
        var isHigh = CellCode.IsHighLayerStack(code);
        return isHigh ? 4 + code - CellCode.FirstHighLayerStack : 1 + code - CellCode.FirstLayerStack;
    }
}
