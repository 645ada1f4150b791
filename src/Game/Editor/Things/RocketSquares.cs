namespace Pelloria.Game;

/// <summary>
/// The small rockets that fly from a match of a square, in the level editor: how many, and what they aim at.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>
    /// Whether the level says what the small rockets of squares do. Otherwise the game has rules of its own.
    /// </summary>
    public bool HasRocketSquareRules = true;

    public string RocketsOfSquare = "2";

    /// <summary>How often they aim at what a goal asks for, at specials, at obstacles, and at other sweets.</summary>
    public readonly List<string> RocketTargetChances = ListOf(4, "25");
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    /// <summary>Their number, and the four chances: "3-25/25/25/25".</summary>
    private void WriteRocketSquares()
    {
        if (!level.HasRocketSquareRules)
            return;
        var chances = level.RocketTargetChances.Select(share => Text(share.ToIntOrDefault(0)));
        Add("SquareMatchUpdate", $"{level.RocketsOfSquare}-{string.Join('/', chances)}");
    }
}

internal sealed partial class DocumentReader
{
    private void LoadRocketSquares()
    {
        if (!document.Has("SquareMatchUpdate"))
            return;
        var parts = document.Text("SquareMatchUpdate").Split('-', 2);
        if (parts.Length < 2)
            throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
        level.RocketsOfSquare = parts[0];
        var shares = parts[1].Split('/');
        for (var i = 0; i < level.RocketTargetChances.Count; i++)
            level.RocketTargetChances[i] = i < shares.Length ? shares[i] : "0";
    }
}
