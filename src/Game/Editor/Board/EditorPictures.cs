namespace Pelloria.Game;

/// <summary>How cells and things look in the editor: the game's own pictures, from back to front.</summary>
public static class EditorPictures
{
    /// <summary>Most pictures that lie over each other.</summary>
    public const int Most = 5;

    private const string Ground = "bgBox1", Rim = "editor-rim";

    private const float Faint = 0.5f;

    /// <summary>Ids without a meaning, which old levels have.</summary>
    private static readonly Dictionary<int, string> Others = new() { [20] = "balloon_4", [113] = "Candy_1", [114] = "Candy_2" };

    private static readonly string[] Layers = ["oneLayer", "twoLayer", "threeLayer", "fourLayer", "fiveLayer", "sixLayer"];

    /// <summary>Ids that can be put on a cell, nothing first.</summary>
    public static IEnumerable<int> ThingIds => Form.All.Where(form => form.Id != Form.NotInRows).SelectMany(form => form.Ids).Concat(Others.Keys).Order().Prepend(0);

    /// <summary>Codes that a cell can have, and that of teleports. Snow is the troll's: nothing would break it.</summary>
    public static IEnumerable<int> CellCodes => CellCode.All(code => CellCode.CanBeWritten(code) && code != CellCode.Snow).Append(GameEditor.TeleportCode).Order();

    public static string[] OfThing(int id) => Form.Of(id) is { } form ? [form.PictureOf(id)] : Others.TryGetValue(id, out var picture) ? [picture] : [];

    public static string[] OfCell(int code)
    {
        if (code is CellCode.Hole or CellCode.HoleWithoutFrame) return [];
        var look = CellLook.Of(code);
        return [.. new[] { Ground, look.Jelly, look.Cover ?? OtherCover(code) }.OfType<string>()];
    }

    /// <summary>Similar cells can be told apart: dots count the jelly, and cells that start without a sweet are faint and have a rim.</summary>
    public static EditorPicture[] LookOfCell(int code)
    {
        if (code == CellCode.HoleWithoutFrame) return [new("editor-wall")];
        if (code == CellCode.VacantPlain) return [new(Rim)];
        var (isFaint, jelly) = (StartsEmpty(code), CellLook.Of(code).JellyCount);
        List<EditorPicture> pictures = [.. OfCell(code).Select(name => new EditorPicture(name, isFaint ? Faint : 1))];
        if (jelly > 0) pictures.Add(new($"editor-jelly-{jelly}"));
        if (isFaint) pictures.Add(new(Rim));
        return [.. pictures];
    }

    /// <summary>The belt of a lane lies where the ground is, and points where it runs. Holes and walls have none.</summary>
    public static EditorPicture[] OnBelt(EditorPicture[] cell, float angle) => cell switch
    {
        [{ Name: Ground }, .. var above] => [cell[0] with { Name = "pet", Angle = angle }, .. above],
        [{ Name: Rim }] => [new("pet", Faint, Angle: angle), .. cell],
        _ => cell,
    };

    /// <summary>Cells that have a twin with a sweet.</summary>
    private static bool StartsEmpty(int code) => !CellLook.HasSweet(code) && (CellCode.IsStone(code) || CellCode.IsSpreadJam(code) || CellCode.IsVacant(code));

    /// <summary>Where the picture alone doesn't tell it: a small sweet has the colour, a question mark stands for any, and what no level needs is faint.</summary>
    public static EditorPicture[] LookOfThing(int id)
    {
        if (Others.TryGetValue(id, out var old)) return [new(old, Faint)];
        if (Form.Of(id) is not { } form) return [];
        List<EditorPicture> pictures = [new(form.PictureOf(id))];
        if (form.HasColours && !form.Picture.Contains("{c}")) pictures.Add(new($"Candy_{form.ColourOf(id)}", Size: 0.5f));
        if (!form.HasColours && (form.Picture.StartsWith("Candy_", StringComparison.Ordinal) || form.Picture.StartsWith("balloon_", StringComparison.Ordinal))) pictures.Add(new("editor-any"));
        return [.. pictures];
    }

    private static string? OtherCover(int code) => code switch
    {
        >= CellCode.FirstLayerStack and <= CellCode.LastLayerStack => Layers[code - CellCode.FirstLayerStack],
        >= CellCode.FirstVacantLayerStack and <= CellCode.LastVacantLayerStack => Layers[code - CellCode.FirstVacantLayerStack + 3],
        >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam or >= CellCode.FirstVacantSpreadJam and <= CellCode.LastVacantSpreadJam => "spread-object",
        >= CellCode.FirstCloud and <= CellCode.LastCloud => $"cloud{code - CellCode.FirstCloud + 1}",
        CellCode.StarExit => "plate",
        CellCode.FrozenFruit => "FrozenFruit1",
        GameEditor.TeleportCode => "Teleport",
        _ => null,
    };
}

/// <summary>A picture on a cell of the editor, and in the palettes.</summary>
public readonly record struct EditorPicture(string Name, float Alpha = 1, float Size = 1, float Angle = 0);
