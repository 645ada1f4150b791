using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds and hides the sweets at the head of the screen that show which colours hurt the boss.</summary>
public partial class LevelScreen
{
    internal SceneObject[] ShownBossRows =>
        BossObjectiveContainer == null ? [] : [.. BossObjectiveContainer.Children.Where(row => row.ActiveSelf)];

    /// <summary>The colours stay hidden until the boss has come. No template of this edition calls this.</summary>
    public void HideBossColours()
    {
        if (BossCharacter == null || !BossCharacter.ActiveInTree)
            return;
        foreach (var row in ShownBossRows)
            foreach (var part in (string[])[ObjectiveRow.Icon, "img-count-bg", ObjectiveRow.Count])
                row.ShowPart(part, false);
        CallUnlessClosed(nameof(ShowBossColours), 1);
    }

    public void ShowBossColours() => Show(BossObjectiveContainer, true);
}
