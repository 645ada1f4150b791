using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>Content of "LoadingHints.json", which <see cref="LoadingHint"/> reads.</summary>
public sealed class GameTips
{
    [JsonPropertyName("LoadingHintsDetailsList")]
    public List<GameTip> All = [];
}

/// <summary>
/// A picture and a sentence that explain something of the game, shown before a level and in "How to play".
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
}
