using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Spiders in the level editor. They jump from cell to cell and spin webs. Some come down from the top.
/// </summary>
public abstract partial class EditorLevel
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

    /// <summary>By the numbers of <see cref="GameEditor.Webs"/>.</summary>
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

// ---- In the editor ----

public sealed partial class GameEditor
{
    internal static readonly SurpriseRow[] Webs =
    [
        new(1, "Web 2x2", "spider1"),
        new(3, "Web H", "spider1"),
        new(5, "Web V", "spider1"),
        new(0, "Web", "spider1"),
    ];

    private void SpiderWindow()
    {
        if (Toggle(0, 5, "Spider Probablity", ref HasSpiderWebs, width: 170))
            SurpriseList(new GuiArea(0, 30, 240, 129), Webs, ChanceList.Spiders, ref leftScroll);
        if (Toggle(262, 5, "Spider From Top", ref HasSpidersFromTop, width: 130))
        {
            SpiderField(30, "Spider Count:", ref TopSpiderCount);
            SpiderField(55, "Spider Interval:", ref TopSpiderInterval);
            SpiderField(80, "Spider Add Move:", ref TopSpiderDelay);
        }

        SpiderField(200, "Spider Move:", ref SpiderInterval);
        LabelledField(5, 200, "Move Column:", labelWidth: 105, ref SpiderColumns, width: 100);
        WindowButton(390, 295, "Menu", EditorScreen.Extras);
    }

    private static void SpiderField(float y, string label, ref string text)
    {
        LabelledField(262, y, label, labelWidth: 100, ref text, width: 30, most: 2);
    }
}
