namespace Pelloria.Game;

/// <summary>
/// The pictures of what stands on cells: as the game shows it, and as the level editor does, which adds marks to tell
/// similar things apart.
/// </summary>
public static class ThingPictures
{
    /// <summary>Ids that place nothing. None of the game's own levels has them.</summary>
    internal static readonly Dictionary<int, string> Meaningless = new()
    {
        [20] = "balloon_4",
        [113] = "Candy_1",
        [114] = "Candy_2",
    };

    /// <summary>The picture that a thing has in the game; none for an unknown id.</summary>
    public static string[] InGame(int id)
    {
        if (ThingForm.FindById(id) is { } form)
            return [form.PictureOf(id)];
        return Meaningless.TryGetValue(id, out var picture) ? [picture] : [];
    }

    /// <summary>
    /// The pictures that a thing has in the editor. Where its own doesn't tell the colour, a small sweet does; a
    /// question mark stands for any colour.
    /// </summary>
    public static EditorPicture[] InEditor(int id)
    {
        if (Meaningless.TryGetValue(id, out var old))
            return [new(old, Alpha: 0.5f)];
        if (ThingForm.FindById(id) is not { } form)
            return [];
        var own = new EditorPicture(form.PictureOf(id));
        if (!form.HasColours)
            return LooksColoured(form) ? [own, new("editor-any")] : [own];
        var tellsColour = form.Picture.Contains("{c}");
        return tellsColour ? [own] : [own, new($"Candy_{form.ColourOf(id)}", Size: 0.5f)];
    }

    /// <summary>Whether a thing that may get any colour has the picture of one.</summary>
    private static bool LooksColoured(ThingForm form) =>
        form.Picture.StartsWith("Candy_", StringComparison.Ordinal)
        || form.Picture.StartsWith("balloon_", StringComparison.Ordinal);
}
