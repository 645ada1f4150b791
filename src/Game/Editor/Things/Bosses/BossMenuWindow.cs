namespace Pelloria.Game;

/// <summary>The menu of the level editor that leads to the windows for the two bosses and their worms.</summary>
internal sealed class BossMenuWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        WindowButton(50, 20, "Boss1 - Mole", EditorWindowId.FirstBoss, width: 150);
        WindowButton(50, 70, "Boss2 - Yeti", EditorWindowId.SecondBoss, width: 150);
        WindowButton(50, 120, "Worms", EditorWindowId.Worms, width: 150);
        WindowButton(330, 295, "Back", EditorWindowId.Objectives);
    }
}
