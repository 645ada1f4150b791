namespace Pelloria.Game;

/// <summary>
/// Spiders in the level editor. They jump from cell to cell and spin webs. Some come down from the top. All numbers are
/// kept as they were typed.
/// </summary>
public sealed partial class EditorLevel
{
    public bool HasSpidersFromTop;

    /// <summary>How many come down in all.</summary>
    public string TopSpiderCount = "";

    /// <summary>Moves from one that comes down to the next.</summary>
    public string TopSpiderInterval = "";

    /// <summary>If no spider is on the board, another one comes after so many moves.</summary>
    public string TopSpiderDelay = "";

    /// <summary>Moves from one jump to the next.</summary>
    public string SpiderInterval = "0";

    /// <summary>The columns into which spiders prefer to jump: "2,5". "0" for any.</summary>
    public string SpiderColumns = "0";

    /// <summary>Whether the level says which webs spiders spin.</summary>
    public bool HasSpiderWebs;

    /// <summary>By the numbers of <see cref="SpiderWindow.Webs"/>, which go from 0 to 5.</summary>
    public readonly List<ChanceSettings> SpiderWebs = ListOf<ChanceSettings>(6);

    /// <summary>Whether any come from the top: the switch alone is not enough.</summary>
    internal bool AreSpidersComing => HasSpidersFromTop && !TypedText.IsUnset(TopSpiderCount);
}
