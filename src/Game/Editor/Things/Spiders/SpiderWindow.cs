using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for spiders: which webs they spin, how often they jump, and how many come from the
/// top.
/// </summary>
internal sealed class SpiderWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>With the numbers that documents have for them.</summary>
    internal static readonly SurpriseRow[] Webs =
    [
        new(Id: 1, "Web 2x2", "spider1"),
        new(Id: 3, "Web H", "spider1"),
        new(Id: 5, "Web V", "spider1"),
        new(Id: 0, "Web", "spider1"),
    ];

    private readonly SurpriseList webs = new(
        editor.Level,
        Webs,
        editor.Level.SpiderWebs,
        new GuiArea(X: 0, Y: 30, Width: 240, Height: 129)
    );

    internal override void Draw()
    {
        if (Toggle(0, 5, $"Spider {ProbabilityText}", ref Level.HasSpiderWebs, width: 170))
            webs.Draw();
        if (Toggle(262, 5, "Spider From Top", ref Level.HasSpidersFromTop, width: 130))
        {
            NumberField(30, "Spider Count:", ref Level.TopSpiderCount);
            NumberField(55, "Spider Interval:", ref Level.TopSpiderInterval);
            // The moves after which one comes anyway if no spider is left.
            NumberField(80, "Spider Add Move:", ref Level.TopSpiderDelay);
        }

        NumberField(200, "Spider Move:", ref Level.SpiderInterval);
        LabelledField(5, 200, "Move Column:", labelWidth: 105, ref Level.SpiderColumns, width: 100);
        WindowButton(390, 295, "Menu", EditorWindowId.Extras);
    }

    private static void NumberField(float y, string label, ref string number) =>
        LabelledField(262, y, label, labelWidth: 100, ref number, width: 30, maxLength: 2);
}
