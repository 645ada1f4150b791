using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Spiders and their webs.</summary>
public abstract partial class EditorLevel
{
    public bool HasSpidersFromTop;
    public string TopSpiderCount = "", TopSpiderInterval = "", TopSpiderDelay = "";
    public string SpiderInterval = "0", SpiderColumns = "0";
    public bool HasSpiderSurprises;
    public readonly List<bool> SpiderSurprises = Of(6, entry: false);
    public readonly List<string> SpiderSurpriseChances = Of(6, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList Spiders = new("spiderSurprise", "spiderSurpriseProb", level => level.SpiderSurprises, level => level.SpiderSurpriseChances,
        Used: (EditorLevel level) => ref level.HasSpiderSurprises, MustAddUp: false);
}

internal sealed partial class DocumentWriter
{
    private void WriteSpiders()
    {
        level.HasSpidersFromTop &= !IsOpen(level.TopSpiderCount);
        if (level.HasSpidersFromTop)
        {
            Add("topSpiderCounter", level.TopSpiderCount);
            if (!IsOpen(level.TopSpiderInterval)) Add("topSpiderInterval", level.TopSpiderInterval);
            if (!IsOpen(level.TopSpiderDelay)) Add("topSpiderAddMove", level.TopSpiderDelay);
        }

        if (level.HasSpidersFromTop || has[LevelId.Spider])
        {
            Add("spiderBugMove", IsOpen(level.SpiderInterval) ? "1" : level.SpiderInterval);
            if (!IsOpen(level.SpiderColumns)) Add("spiderMoveColumn", level.SpiderColumns);
        }

        Write(ChanceList.Spiders);
    }
}

public sealed partial class GameEditor
{
    private static readonly Outcome[] Webs = [new(1, "Web 2x2", "spider1"), new(3, "Web H", "spider1"), new(5, "Web V", "spider1"), new(0, "Web", "spider1")];

    private void SpiderWindow()
    {
        if (Toggle(0, 5, 170, ref HasSpiderSurprises, "Spider Probablity")) OutcomeList(new GuiArea(0, 30, 240, 129), Webs, ChanceList.Spiders, ref leftScroll);
        if (Toggle(262, 5, 130, ref HasSpidersFromTop, "Spider From Top"))
        {
            Numbered(262, 30, "Spider Count:", ref TopSpiderCount);
            Numbered(262, 55, "Spider Interval:", ref TopSpiderInterval);
            Numbered(262, 80, "Spider Add Move:", ref TopSpiderDelay);
        }

        Numbered(262, 200, "Spider Move:", ref SpiderInterval);
        Label(5, 200, 100, "Move Column:");
        Field(110, 200, 100, ref SpiderColumns, 100);
        Back(390, 295, "Menu");
    }

    private static void Numbered(float x, float y, string label, ref string text)
    {
        Label(x, y, 100, label);
        Field(x + 100, y, 30, ref text, 2);
    }
}
