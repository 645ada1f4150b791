using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for the second boss: how he freezes cells, what hurts him, and small yetis, which the
/// game does not have (<see cref="SmallYetiSettings"/>).
/// </summary>
internal sealed class SecondBossAttackWindow(GameEditor editor) : EditorWindow(editor)
{
    private static readonly SurpriseRow[] WaysToFreeze =
    [
        new(Id: 0, "Both Sides"),
        new(Id: 1, "Horizontal"),
        new(Id: 2, "Vertical"),
    ];

    private readonly SurpriseList attacks = new(
        editor.Level,
        WaysToFreeze,
        editor.Level.SecondBossAttacks,
        new GuiArea(X: 10, Y: 30, Width: 240, Height: 78)
    );

    internal override void Draw()
    {
        if (Toggle(10, 5, $"Boss Attack {ProbabilityText}", ref Level.HasSecondBossAttacks, width: 170))
        {
            attacks.Draw();
            DrawSmallYetiFields();
            LabelledField(10, 270, "Attack interval", labelWidth: 90, ref Level.SecondBossAttackIntervals, width: 70);
        }

        BossDamageRows.Draw(Level, ref Level.HasSecondBossColours, Level.SecondBossColours);
        WindowButton(340, 285, "Back", EditorWindowId.SecondBoss);
    }

    private void DrawSmallYetiFields()
    {
        if (!Toggle(10, 110, "Small Yeti", ref Level.SmallYetis.IsOn, width: 108))
            return;
        LabelledField(20, 135, "Count", labelWidth: 90, ref Level.SmallYetis.Count, width: 28, maxLength: 3);
        LabelledField(20, 160, "Move Interval", labelWidth: 90, ref Level.SmallYetiIntervals, width: 100);
    }
}
