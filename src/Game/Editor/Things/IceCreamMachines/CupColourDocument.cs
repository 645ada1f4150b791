namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document how often ice cream machines fill each colour into a cup.</summary>
internal static class CupColourDocument
{
    private static readonly ColourTable<ChanceSettings> Colours = new("IceCreamList", "ColorNo", "ColorProb", colour =>
        ref colour.Percentage
    );

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        var chosen = level.CupColours.FindAll(colour => colour.IsOn);
        if (!level.HasCupColours || chosen.Count == 0)
            return;
        // The game gives a colour with an equal share whatever the others leave of 100.
        const decimal equalShare = (decimal)Shares.Open;
        var shares = chosen.ConvertAll(colour => TypedText.ParsePercentage(colour.Percentage));
        var doTheyAddUp = shares.Contains(equalShare) || shares.Sum() == 100;
        if (doTheyAddUp)
            Colours.Write(document, level.CupColours);
        else
            document.SkippedChances.Add(Colours.Name);
    }

    internal static void Read(LevelDocument document, EditorLevel level) =>
        level.HasCupColours = Colours.Read(document, level.CupColours);
}
