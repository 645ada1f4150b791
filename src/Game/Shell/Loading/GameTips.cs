using System.Globalization;
using System.Text.Json.Serialization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Content of "LoadingHints.json", which <see cref="LoadingHint"/> reads.</summary>
public sealed class GameTips
{
    /// <summary>The tips from 1 to this number suit every level.</summary>
    private const int CommonTips = 5;

    [JsonPropertyName("LoadingHintsDetailsList")]
    public List<GameTip> All = [];

    /// <summary>The tip that names the level; if none does, one of the common ones.</summary>
    public GameTip? ChooseFor(int level)
    {
        if (All.Find(tip => tip.IsFor(level)) is { } own)
            return own;
        var number = Chance.Range(1, CommonTips + 1);
        return All.Find(tip => tip.Number == number);
    }
}

/// <summary>
/// A picture and a sentence that explain something of the game, shown before a level or in "How to play".
/// </summary>
public sealed class GameTip
{
    /// <summary>From 1.</summary>
    [JsonPropertyName("LoadingID")]
    public int Number;

    [JsonPropertyName("ImgToSet")]
    public string Picture = "";

    /// <summary>The levels before which it is shown, divided by commas.</summary>
    [JsonPropertyName("LevelNo")]
    public string Levels = "";

    /// <summary>Id of the sentence; may be empty.</summary>
    [JsonPropertyName("DescToSet")]
    public string TextId = "";

    /// <summary>Place among the pages of "How to play"; -1: none of them.</summary>
    [JsonPropertyName("HowtoPlayOrderId")]
    public int PageInHowToPlay = -1;

    public bool IsFor(int level) => Levels.Trim().Split(',').Contains(level.ToString(CultureInfo.InvariantCulture));
}
