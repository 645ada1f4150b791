/*
 * Edits the level's own lists and fields directly: attacks on the left, which show only while
 * their toggle is on, and on the right the damage rows that both bosses' windows share.
 */
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for what the first boss throws, and what hurts him.</summary>
internal sealed class FirstBossAttackWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly SurpriseList attacks = new(
        editor.Level,
        Obstacles.OfFirstBoss,
        editor.Level.FirstBossAttacks,
        new GuiArea(X: 10, Y: 30, Width: 240, Height: 230)
    );

    internal override void Draw()
    {
        if (Toggle(10, 5, $"Boss Attack {ProbabilityText}", ref Level.HasFirstBossAttacks, width: 170))
        {
            attacks.Draw();
            LabelledField(
                10,
                270,
                "Attack interval",
                labelWidth: 90,
                ref Level.FirstBossAttackIntervals,
                width: 50,
                maxLength: 3
            );
        }

        // Stands outside the toggle, since sweets and rockets can hurt a boss that throws nothing.
        // The rows begin at 310, clear of the list, which ends at 250.
        BossDamageRows.Draw(Level, ref Level.HasFirstBossColours, Level.FirstBossColours);
        WindowButton(340, 285, "Back", EditorWindowId.FirstBoss);
    }
}
