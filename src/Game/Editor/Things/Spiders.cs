using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Spiders and their webs.</summary>
public abstract partial class EditorLevel
{
    public bool SpiderFromTop;
    public string topSpiderCounter = "", topSpiderInterval = "", topSpiderAddMove = "";
    public string spiderMove = "0", spiderMoveColumn = "0";
    public bool spiderProb;
    public readonly List<bool> spiderSurprise = Of(6, entry: false);
    public readonly List<string> spiderSurpriseProb = Of(6, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList Spiders = new("spiderSurprise", "spiderSurpriseProb", level => level.spiderSurprise, level => level.spiderSurpriseProb,
        Used: (EditorLevel level) => ref level.spiderProb, MustAddUp: false);
}

internal sealed partial class DocumentWriter
{
    private void WriteSpiders()
    {
        level.SpiderFromTop &= !IsOpen(level.topSpiderCounter);
        if (level.SpiderFromTop)
        {
            Add("topSpiderCounter", level.topSpiderCounter);
            if (!IsOpen(level.topSpiderInterval)) Add("topSpiderInterval", level.topSpiderInterval);
            if (!IsOpen(level.topSpiderAddMove)) Add("topSpiderAddMove", level.topSpiderAddMove);
        }

        if (level.SpiderFromTop || has[LevelId.Spider])
        {
            Add("spiderBugMove", IsOpen(level.spiderMove) ? "1" : level.spiderMove);
            if (!IsOpen(level.spiderMoveColumn)) Add("spiderMoveColumn", level.spiderMoveColumn);
        }

        Write(ChanceList.Spiders);
    }
}

public sealed partial class GameEditor
{
    private static readonly Outcome[] Webs = [new(1, "Web 2x2", "spider1"), new(3, "Web H", "spider1"), new(5, "Web V", "spider1"), new(0, "Web", "spider1")];

    private void SpiderWindow()
    {
        if (Toggle(0, 5, 170, ref spiderProb, "Spider Probablity")) OutcomeList(new GuiArea(0, 30, 240, 129), Webs, ChanceList.Spiders, ref leftScroll);
        if (Toggle(262, 5, 130, ref SpiderFromTop, "Spider From Top"))
        {
            Numbered(262, 30, "Spider Count:", ref topSpiderCounter);
            Numbered(262, 55, "Spider Interval:", ref topSpiderInterval);
            Numbered(262, 80, "Spider Add Move:", ref topSpiderAddMove);
        }

        Numbered(262, 200, "Spider Move:", ref spiderMove);
        Label(5, 200, 100, "Move Column:");
        Field(110, 200, 100, ref spiderMoveColumn, 100);
        Back(390, 295, "Menu");
    }

    private static void Numbered(float x, float y, string label, ref string text)
    {
        Label(x, y, 100, label);
        Field(x + 100, y, 30, ref text, 2);
    }
}
