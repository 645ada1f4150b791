namespace Pelloria.Game;

/// <summary>In the levels of some seasons, the sweets of one colour have pictures of their own.</summary>
public sealed class SeasonSweets : BoardPart
{
    /// <summary>
    /// The colours that have them: red for Valentine's Day, none for Halloween and Christmas, and orange in all other
    /// seasons.
    /// </summary>
    private const int DefaultColour = 2,
        ValentineColour = 6,
        NoColour = 0;

    /// <summary>What follows the name of a picture that belongs to a season.</summary>
    internal const string PictureEnding = "_T";

    /// <summary>0 if all colours look as usual.</summary>
    internal int ThemedColour { get; private set; } = DefaultColour;

    /// <summary>Called when a level opens. Its season may have begun only now.</summary>
    internal void ChooseColour()
    {
        if (Seasons.AreOn)
            ThemedColour = ColourOf(Seasons.Current);
    }

    /// <param name="season">Its name ends with the year: "Christmas2019".</param>
    private static int ColourOf(string season)
    {
        if (season.Contains("Halloween") || season.Contains("Christmas"))
            return NoColour;
        return season.Contains("Valentine") ? ValentineColour : DefaultColour;
    }

    public bool IsThemed(int colour) => LevelScreen.IsSeasonLevel && colour == ThemedColour;

    /// <summary>The picture of a plain sweet.</summary>
    public string PictureOf(int colour) => PieceNames.SweetName(colour) + (IsThemed(colour) ? PictureEnding : "");
}
