namespace Pelloria.Game;

/// <summary>
/// Spiders in the level editor. They jump from cell to cell and spin webs. Some come down from the top.
/// </summary>
public sealed partial class EditorLevel
{
    public bool HasSpidersFromTop;
    public string TopSpiderCount = "";

    /// <summary>Moves from one that comes down to the next.</summary>
    public string TopSpiderInterval = "";

    /// <summary>If no spider is on the board, another one comes after so many moves.</summary>
    public string TopSpiderDelay = "";

    /// <summary>Moves from one jump to the next.</summary>
    public string SpiderInterval = "0";

    public string SpiderColumns = "0";

    /// <summary>Whether the level says which webs spiders spin.</summary>
    public bool HasSpiderWebs;

    /// <summary>By the numbers of <see cref="SpiderWindow.Webs"/>.</summary>
    public readonly List<ChanceSettings> SpiderWebs = ListOf<ChanceSettings>(6);

    /// <summary>Whether any come from the top: the switch alone is not enough.</summary>
    internal bool AreSpidersComing => HasSpidersFromTop && !TypedText.IsOpen(TopSpiderCount);
}

// ---- In documents ----

internal sealed partial record ChanceList
{
    internal static readonly ChanceList Spiders = new(
        "spiderSurprise",
        "spiderSurpriseProb",
        level => level.SpiderWebs,
        Switch: level => ref level.HasSpiderWebs,
        MustAddUp: false
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteSpiders()
    {
        if (level.AreSpidersComing)
        {
            Add("topSpiderCounter", level.TopSpiderCount);
            AddUnlessOpen("topSpiderInterval", level.TopSpiderInterval);
            AddUnlessOpen("topSpiderAddMove", level.TopSpiderDelay);
        }

        if (level.AreSpidersComing || has[LevelId.Spider])
        {
            Add("spiderBugMove", TypedText.OrUsual(level.SpiderInterval, "1"));
            AddUnlessOpen("spiderMoveColumn", level.SpiderColumns);
        }

        Write(ChanceList.Spiders);

        void AddUnlessOpen(string name, string text)
        {
            if (!TypedText.IsOpen(text))
                Add(name, text);
        }
    }
}
