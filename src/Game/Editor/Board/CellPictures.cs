namespace Pelloria.Game;

/// <summary>
/// The pictures of cells, from back to front: as the game shows them, and as the level editor does, which adds marks to
/// tell similar ones apart.
/// </summary>
public static class CellPictures
{
    /// <summary>What lies below most cells, and the rim around those that start without a sweet.</summary>
    private const string Ground = "bgBox1",
        Rim = "editor-rim";

    /// <summary>The picture of a conveyor belt has this old name.</summary>
    private const string Belt = "pet";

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
    public static string[] InGame(int code) => IsGapOrWall(code) ? [] : [Ground, .. OnGround(code)];

    private static bool IsGapOrWall(int code) => code is CellCode.Hole or CellCode.Wall;

    /// <summary>Jelly, and what covers it.</summary>
    private static IEnumerable<string> OnGround(int code)
    {
        var look = CellLook.Of(code);
        string?[] pictures = [look.Jelly, look.Cover ?? OtherCover(code)];
        return pictures.OfType<string>();
    }

    /// <summary>Dots count the jelly. Cells that start without a sweet are faint and have a rim.</summary>
    public static EditorPicture[] InEditor(int code)
    {
        // A plain cell that starts empty is nothing but a rim.
        var ground = code == CellCode.VacantPlain ? null : Ground;
        return Layers(code, ground, groundAngle: 0);
    }

    /// <summary>A cell in a row or column that moves: a belt takes the place of the ground.</summary>
    /// <param name="angle">Where the belt runs.</param>
    internal static EditorPicture[] OnBelt(int code, float angle) => Layers(code, Belt, angle);

    private static EditorPicture[] Layers(int code, string? ground, float groundAngle)
    {
        // Designers see walls, which the game does not show.
        if (IsGapOrWall(code))
            return code == CellCode.Wall ? [new("editor-wall")] : [];

        var startsEmpty = StartsEmpty(code);
        var alpha = startsEmpty ? Faint : 1;
        List<EditorPicture> layers = [];
        if (ground is not null)
            layers.Add(new EditorPicture(ground, alpha, Angle: groundAngle));
        layers.AddRange(OnGround(code).Select(name => new EditorPicture(name, alpha)));
        var jelly = CellLook.Of(code).JellyCount;
        if (jelly > 0)
            layers.Add(new EditorPicture($"editor-jelly-{jelly}"));
        if (startsEmpty)
            layers.Add(new EditorPicture(Rim));
        return [.. layers];
    }

    /// <summary>Whether a cell starts without a sweet, and has a twin that starts with one.</summary>
    private static bool StartsEmpty(int code) =>
        !StartSweets.StartsWithSweet(code)
        && (CellCode.CountsAsStone(code) || CellCode.IsSpreadJam(code) || CellCode.IsVacant(code));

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
