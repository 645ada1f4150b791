using System.Numerics;

namespace Pelloria.Game;

/// <summary>The panel of level makers stands a little lower while a level is played. Players don't have it.</summary>
internal static class CreatorPanelPlace
{
    /// <summary>A little below its usual place, which is 0.</summary>
    private const float HeightInLevel = -75;

    internal static void MoveAside() => MoveTo(HeightInLevel);

    internal static void MoveBack() => MoveTo(0);

    private static void MoveTo(float height)
    {
        if (!GameEditor.IsMakingLevels || LevelScreen.Instance == null || LevelScreen.Instance.Object.Parent == null)
            return;
        var panel = LevelScreen.Instance.Object.Parent.Find("CreatorUI");
        if (panel != null)
            panel.AnchoredPosition = new Vector2(0, height);
    }
}
